using Tundrelle.Engine;
using Tundrelle.Engine.Scenes;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Cells;
using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Replays;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Menu;
using Tundrelle.Game.Services;
using Tundrelle.Game.Tutorials;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;
using Tundrelle.Play.Journeys;

namespace Tundrelle.Play.Soak.Players;

/// <summary>
/// Whatever a player has done, there is a way on: back to the menu, and from there to a move in a level. An open input gate does not
/// prove it, for a screen may take clicks and have lost its buttons.
/// </summary>
internal sealed class WayOn(World world, Chance chance)
{
    private const int MostPresses = 80;
    private const double Glance = 1;

    /// <summary>Seconds in which a loading screen, an advert's countdown or a level's end is over.</summary>
    private const double LongestWait = 30;

    private static readonly string[] s_fromLevel = ["btn-quit", "btn-exit"];

    private readonly Hand _hand = new(world);

    private bool IsAtMenu => InputController.canInput
        && StackManager.instance.PeekScreenName() == MainScene.ScreenName
        && _hand.Buttons.Any(static button => button.Object.Name == "btn-play");

    /// <summary>The level of the intro has neither a gear nor a back key: only its end leads on.</summary>
    private static bool MustPlay => UserProfile.IsIntroLevel && LevelWatch.IsOpen && !LessonWalker.IsLessonRunning;

    /// <summary>Null when the player can go on, or has ended the program.</summary>
    public string? FindFault()
    {
        // A lesson only lets go of players who follow it.
        if (world.FindComponent<LessonWalker>() is null)
            new SceneObject(world, nameof(LessonWalker)).Add<LessonWalker>().Object.KeepAcrossScenes();
        string? toMenu = Find("the menu", () => IsAtMenu,
            static () => GamePlayUI.instance.Object.Active ? [.. Answers.AboveAllWindows, .. s_fromLevel] : Answers.AboveAllWindows);
        // Designers choose their levels in windows that the hand cannot reach.
        if (toMenu is not null || GameMode.withCreator)
            return toMenu;
        return Find("a level", static () => LevelWatch.IsOpen || LifeController.instance.livesCount == 0,
            static () => [.. Answers.AboveAllWindows, NowPlaying.IsRegular ? $"Level-{UserProfile.lastUnlokedLevel}" : "btn-eventExit", "btn-play", "btn-close", "btn-box-2"]);
    }

    /// <summary>Presses the buttons that should lead there, else the Escape key, and sometimes any button when that has led back to a screen.</summary>
    private string? Find(string place, Func<bool> isThere, Func<IEnumerable<string>> buttons)
    {
        string last = "";
        HashSet<string> seen = [];
        for (int presses = 0; presses < MostPresses; presses++)
        {
            if (world.WantsToEnd || world.WantsToRestart || isThere())
                return null;
            string screen = $"{StackManager.instance.PeekScreenName()}: {_hand.Reachable}";
            bool isBack = !seen.Add(screen);
            // A swap with one candy picked cannot be cancelled, and some powers take only a few cells.
            if (MustPlay)
                _hand.Swap(GamePlay.instance!);
            else if (isBack && chance.Coin() && CellsForPower() is { Length: > 0 } cells)
                _hand.Click(chance.Pick(cells)._Block);
            else if (isBack && chance.Coin() && _hand.Buttons.Where(static button => button.Object.Name != "btn-quit").ToArray() is { Length: > 0 } any)
                _hand.Click(chance.Pick(any).Object);
            else if (!_hand.ClickAny(buttons()))
                _hand.PressBack();
            last = screen;
            world.Run(Glance);
            world.RunUntil(() => isThere() || MustPlay || _hand.Buttons.Any(button => world.Pointer.Gate(button)), LongestWait);
        }
        return $"there is no way to {place}; the player is stuck in {last}. Hindrances: {PlayersTurn.Hindrances}, "
            + $"paused by [{string.Join(", ", PlayState.PausedBy)}]";
    }

    /// <summary>Where the armed power can be used; nothing without one.</summary>
    private static BlockManager[] CellsForPower()
        => GamePlay.instance is { Powers.Armed: { } power } board ? [.. board.Cells.Where(power.Accepts)] : [];
}
