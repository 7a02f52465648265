using Tundrelle.Engine.Storage;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Tests.Screens.Menu;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Rewards;

/// <summary>One player over several runs of the game, on a clock that only the test moves.</summary>
internal sealed class ReturningPlayer
{
    private IStore _store;

    public ReturningPlayer(int? level = null, IStore? store = null)
    {
        _store = store ?? new MemoryStore();
        Game = Launch(level);
    }

    public StartedGame Game { get; private set; }

    public DateTime Now { get; set; } = new(2026, 3, 2, 9, 0, 0, DateTimeKind.Utc);

    public static int PowersOwned => UserProfile.instance!.PowerDetails.Sum(static power => power.powerCount);

    /// <summary>Drops the running game as a kill does, and starts it again later.</summary>
    /// <param name="store">Replaces the data folder.</param>
    public void Restart(double hours = 0, IStore? store = null)
    {
        _store = store ?? _store;
        Now = Now.AddHours(hours);
        Game = Launch(null);
    }

    public void ToMap()
    {
        StackManager.instance.SpawnUIScreen(EpisodeScreenManager.ScreenName);
        Game.World.Run(5);
    }

    public void WaitFor(string window)
        => Assert.True(Game.World.RunUntil(() => StartedGame.Top == window && InputController.canInput, 20), $"{StartedGame.Top} is open, not {window}");

    private StartedGame Launch(int? level) => new StartedGame(_store, unlock: level, clock: () => Now).ToMenu();
}
