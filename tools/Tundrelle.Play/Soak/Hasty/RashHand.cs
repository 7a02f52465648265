using System.Numerics;
using Tundrelle.Engine;
using Tundrelle.Engine.Input;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Board;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Ui.Stack;
using Tundrelle.Play.Games;
using Tundrelle.Play.Journeys;

namespace Tundrelle.Play.Soak.Hasty;

/// <summary>What a hasty player does in a level without checking whether it is time.</summary>
internal sealed class RashHand(World world, Chance chance)
{
    private static readonly Vector2[] s_windows = [new(720, 1280), new(1280, 720), new(1920, 1080), new(900, 800)];

    private readonly Hand _hand = new(world);

    /// <returns>What it did.</returns>
    public string Act() => chance.Range(0, 20) switch
    {
        < 4 => PressEscape(),
        < 6 => Click("btn-settings-main"),
        < 9 => PressPower(),
        < 12 => Swap(),
        < 14 => TapBoard(),
        < 17 => PressButton(),
        17 => Resize(),
        18 => LookAway(),
        _ => ActTwice(),
    };

    /// <summary>Two things in one step.</summary>
    private string ActTwice()
    {
        string first = chance.Coin() ? PressEscape() : PressButton();
        return $"{first} and {(chance.Coin() ? PressButton() : PressPower())}";
    }

    public string PressButton()
    {
        Button[] buttons = [.. _hand.Buttons];
        return buttons.Length == 0 ? "no button" : Press(chance.Pick(buttons));
    }

    private string PressEscape()
    {
        _hand.PressBack();
        return "Escape";
    }

    private string Press(Button button)
    {
        _hand.Click(button.Object);
        return $"presses {button.Object.Name} in {StackManager.instance.PeekScreenName()}";
    }

    private string Click(string name) => _hand.ClickAny([name]) ? $"clicks {name}" : $"finds no {name}";

    private string PressPower()
    {
        if (GamePlayUI.instance.PowerPanelBottom?.powersList is not [_, ..] powers)
            return "no power";
        var power = chance.Pick(powers);
        _hand.Click(power.Object);
        return $"presses power {power.Id}";
    }

    private string Swap() => (GamePlay.instance is { TotalRowCount: > 0 } board ? _hand.Swap(board) : null) ?? "no move";

    private string TapBoard()
    {
        if (GamePlay.instance is not { TotalRowCount: > 0 } board)
            return ClickMiddle();
        var cell = chance.Pick(chance.Pick(board._BlockList));
        _hand.Click(cell._Block);
        return $"taps {cell}";
    }

    private string ClickMiddle()
    {
        world.Input.ReportClick(world.View.WindowSize / 2);
        return "clicks into the middle";
    }

    private string Resize()
    {
        world.View.WindowSize = chance.Pick(s_windows);
        return $"resizes the window to {world.View.WindowSize}";
    }

    private string LookAway()
    {
        world.SetFocus(false);
        world.SetFocus(true);
        return "looks at another window";
    }
}
