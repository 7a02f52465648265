using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Screens.Hud.Combo;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>Where features listen to the level screen or are asked by it. There is one for each world.</summary>
public sealed class LevelScreenEvents
{
    public static LevelScreenEvents Current => World.Current.Shared<LevelScreenEvents>();

    /// <summary>The screen is set up for a level: features add their boxes and buttons to it.</summary>
    public event Action<GamePlayUI>? SetUp;

    /// <summary>The goals' icons have left the objective popup for the HUD.</summary>
    public event Action<GamePlayUI>? GoalsShown;

    /// <summary>The counter shows a move as spent, at the move's start; with the moves left.</summary>
    public event Action<int>? MoveSpent;

    /// <summary>Extra moves are on their way to the counter.</summary>
    public event Action? MovesComing;

    /// <summary>Asked when the window loses the focus; while one answers true, as during a video, the settings drawer stays shut.</summary>
    public List<Func<bool>> PauseVetoes { get; } = [];

    /// <summary>Features that open other windows at the end of their levels. The first one that applies is used.</summary>
    public List<ILevelExit> Exits { get; } = [];

    /// <summary>What features put at stake in a level.</summary>
    public List<Stake> Stakes { get; } = [];

    /// <summary>Fetches the level whose goals the booster screen shows, now or later. False leaves that to the game's own files.</summary>
    public Func<Action<LoadedLevel?>, bool>? PreviewSource { get; set; }

    /// <summary>Without one, no power combo is offered.</summary>
    public IMovesVideo? MovesVideo { get; set; }

    /// <summary>Plays a video for a free power with this id. False when no video is available.</summary>
    public Func<int, bool>? PlayPowerVideo { get; set; }

    /// <summary>Whether the HUD offers extra moves for a video that is ready.</summary>
    public Func<bool>? CheckforVideoMoves { get; set; }

    /// <summary>A lesson's overlay has hidden the power bar; see <see cref="Powers.PowerHide"/>.</summary>
    public event Action? HelpShown;

    /// <summary>That overlay is gone and the player has the board.</summary>
    public event Action? HelpClosed;

    /// <summary>The screen was hidden.</summary>
    public event Action<GamePlayUI>? TornDown;

    internal ILevelExit Exit => Exits.Find(static exit => exit.Applies) ?? new RegularExit();

    internal void OnSetUp(GamePlayUI hud) => SetUp?.Invoke(hud);

    internal void OnGoalsShown(GamePlayUI hud) => GoalsShown?.Invoke(hud);

    internal void OnMoveSpent(int movesLeft) => MoveSpent?.Invoke(movesLeft);

    internal void OnMovesComing() => MovesComing?.Invoke();

    internal void OnHelpShown() => HelpShown?.Invoke();

    internal void OnHelpClosed() => HelpClosed?.Invoke();

    internal void OnTornDown(GamePlayUI hud) => TornDown?.Invoke(hud);
}
