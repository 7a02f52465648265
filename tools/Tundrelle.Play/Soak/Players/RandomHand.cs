using System.Numerics;
using Tundrelle.Engine;
using Tundrelle.Engine.Input;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Ui.Controls;
using Tundrelle.Game.Board;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Replays;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Ui.Stack;
using Tundrelle.Play.Games;
using Tundrelle.Play.Journeys;

namespace Tundrelle.Play.Soak.Players;

/// <summary>Mouse and keys of a random player. It presses most of all the buttons in view that it has pressed least.</summary>
internal sealed class RandomHand(World world, Chance chance)
{
    private static readonly Key[] s_keys = Enum.GetValues<Key>();
    private static readonly string[] s_texts = ["a", "7", "ß漢😀", "\u0001", new('x', 300)];

    /// <summary>Buttons that lead deeper into the game, which the player presses this many times as often.</summary>
    private static readonly string[] s_onward = ["btn-play", "btn-next", "btn-playon", "btn-claim", "btn-ok"];
    private const int Onward = 6;

    private const int LongestHammering = 120;
    private const double HammerPause = 2 * World.StepSeconds;

    private readonly Hand _hand = new(world);
    private readonly Dictionary<(string Window, string Button), int> _presses = [];

    private static string Window => StackManager.instance.PeekScreenName();

    /// <returns>What it did.</returns>
    public string Act()
    {
        if (LevelWatch.IsOpen && chance.Range(0, 3) > 0)
            return Play(GamePlay.instance!);
        return chance.Range(0, 100) switch
        {
            < 67 => PressButton(),
            < 70 => Hammer(),
            < 76 => ClickAnywhere(),
            < 82 => DragAnywhere(),
            < 89 => PressKey(),
            < 94 => FillFields(),
            _ => TurnWheel(),
        };
    }

    /// <summary>A move, which may decide the level whatever is left to do, or a press on any cell.</summary>
    private string Play(GamePlay board)
    {
        switch (chance.Range(0, 40))
        {
            case < 2:
                Array.Clear(board.Rules.objectives);
                board.Outcome.ShouldUpdateScore = true;
                return $"needs nothing more and {Swap(board)}";
            case 2:
                GamePlayUI.instance.moveCount = 1;
                return $"has one move left and {Swap(board)}";
            case < 8:
                var cell = chance.Pick(chance.Pick(board._BlockList));
                _hand.Click(cell._Block);
                return $"taps {cell}";
            default:
                return Swap(board);
        }
    }

    private string Swap(GamePlay board) => _hand.Swap(board) ?? "finds no move";

    private string PressButton()
    {
        Button[] buttons = [.. _hand.Buttons];
        if (buttons.Length == 0)
            return "finds no button";
        float[] weights = [.. buttons.Select(static button => button.Object.Name).Select(WeightOf)];
        float at = chance.Fraction() * weights.Sum();
        int index = 0;
        while (index < buttons.Length - 1 && (at -= weights[index]) > 0)
            index++;
        var pressed = buttons[index].Object;
        _presses[(Window, pressed.Name)] = _presses.GetValueOrDefault((Window, pressed.Name)) + 1;
        _hand.Click(pressed);
        if (chance.Range(0, 12) > 0)
            return $"presses {pressed.Name}";
        _hand.Click(pressed);
        return $"presses {pressed.Name} twice";
    }

    /// <summary>Clicks on a button as fast as the game takes it, or keeps the Escape key down, which repeats. So it hits gaps of a single step.</summary>
    private string Hammer()
    {
        var button = chance.Coin() && _hand.Buttons.ToArray() is { Length: > 0 } buttons ? chance.Pick(buttons).Object : null;
        string name = button?.Name ?? "Escape";
        var pixel = button is null ? default : world.View.ToPixel(button.Position);
        int strokes = chance.Range(5, LongestHammering);
        for (int left = strokes; left > 0; left--)
        {
            if (button is null)
                world.Input.Report(Key.Escape);
            else
                world.Input.ReportClick(pixel);
            world.Run(HammerPause);
        }
        return $"hammers {strokes} times on {name}";
    }

    private string ClickAnywhere()
    {
        var pixel = AnyPixel();
        world.Input.ReportClick(pixel);
        return $"clicks at {pixel}";
    }

    private string DragAnywhere()
    {
        var (from, to) = (AnyPixel(), AnyPixel());
        world.Input.Report(new PointerEvent(PointerPhase.Down, from));
        for (int steps = chance.Range(0, 10); steps > 0; steps--)
        {
            world.Step();
            world.Input.Report(new PointerEvent(PointerPhase.Move, Vector2.Lerp(to, from, steps / 10f)));
        }
        world.Input.ReportDrop(to);
        return $"drags from {from} to {to}";
    }

    private string PressKey()
    {
        var key = chance.Coin() ? Key.Escape : chance.Pick(s_keys);
        world.Input.Report(key);
        return $"presses the key {key}";
    }

    private float WeightOf(string button)
    {
        bool leadsOn = s_onward.Contains(button) || button == $"Level-{UserProfile.lastUnlokedLevel}";
        return (leadsOn ? Onward : 1f) / (1 + _presses.GetValueOrDefault((Window, button)));
    }

    /// <summary>Types what the fields in view ask for, or anything into one of them.</summary>
    private string FillFields()
    {
        TextField[] fields = [.. world.Root.GetAllBelow<TextField>().Where(static field => field.Object.IsActiveInScene)];
        if (fields.Length == 0)
        {
            world.Input.ReportText("x");
            return "types into no field";
        }
        if (chance.Range(0, 3) == 0)
        {
            chance.Pick(fields).Focus();
            string text = chance.Pick(s_texts);
            world.Input.ReportText(text);
            return $"types {text.Length} characters";
        }
        foreach (var field in fields)
            field.Text = field.Object.Name.Contains("mail", StringComparison.OrdinalIgnoreCase) ? "me@example.org" : "Password-1";
        fields[^1].Focus();
        world.Input.ReportText("2");
        return "fills the fields";
    }

    private string TurnWheel()
    {
        world.Input.Position = AnyPixel();
        var notches = new Vector2(0, chance.Range(-5f, 5f));
        world.Input.ReportWheel(notches);
        return $"turns the wheel by {notches.Y}";
    }

    private Vector2 AnyPixel() => new(MathF.Floor(chance.Fraction() * world.View.WindowSize.X), MathF.Floor(chance.Fraction() * world.View.WindowSize.Y));
}
