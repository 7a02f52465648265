using Tundrelle.Engine.Storage;
using Tundrelle.Game.Events;
using Tundrelle.Game.Events.LevelTournaments;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Tests.Screens;
using Tundrelle.Game.Tests.Screens.Hud;

namespace Tundrelle.Game.Tests.Events.LevelTournaments;

/// <summary>A game on the map in the first hour of one of the calendar's level tournaments, with a clock that the test moves.</summary>
internal sealed class EventGame
{
    public const string Map = EpisodeScreenManager.ScreenName;

    private readonly int _furthest;
    private IStore _store;
    private DateTime _launch;
    private World? _world;

    /// <param name="levels">The five-level tournament is the calendar's first; the ten-level one starts four days later. Each lasts 72 hours.</param>
    public EventGame(int levels, int furthest = 31, double hoursIn = 0, IStore? store = null)
    {
        _store = store ?? new MemoryStore();
        _launch = new DateTime(2025, 1, levels == 5 ? 7 : 11, 8, 0, 0, DateTimeKind.Utc).AddHours(hoursIn);
        _furthest = furthest;
        Launch();
    }

    /// <summary>Banks that the game knows from the next launch on.</summary>
    public List<PointBank> Banks { get; } = [];

    public LevelScreen Screen { get; private set; } = null!;

    public World World => Screen.World;

    public static LevelTournamentManager Manager => LevelTournamentManager.instance;

    public static TournamentManager Tournaments => TournamentManager.instance;

    public static LevelTournament Run => Manager.CurrentTournamentDetails!;

    public static string Button => $"btn_{Run.totalLevels}LevelTournament";

    private DateTime Now => _launch.AddSeconds(_world?.RealTime ?? 0);

    /// <summary>Time passes while the game stands still.</summary>
    public void Sleep(TimeSpan time)
    {
        _launch += time;
        World.Run(0.1);
    }

    /// <param name="store">Replaces the data folder.</param>
    public void Restart(double hoursLater = 0, IStore? store = null)
    {
        World.Step();
        _store = store ?? _store;
        (_launch, _world) = (Now.AddHours(hoursLater), null);
        Launch();
    }

    /// <summary>Does what the end of a sync does.</summary>
    public void Sync()
    {
        Manager.CheckForTournament();
        World.Run(2);
    }

    /// <summary>Leads to the tournament's map through the start popup, or by the map's button once that has been seen.</summary>
    public EventGame Enter()
    {
        World.Run(2);
        Screen.Press(LevelScreen.Top == Map ? Button : "btn-ok");
        World.Run(1);
        Screen.WaitForInput(Map);
        Assert.True(EpisodeScreenManager.isEventLevel);
        return this;
    }

    /// <summary>Starts the next level, from the tournament's map or from its booster screen.</summary>
    public void Play()
    {
        if (LevelScreen.Top == Map)
            Screen.Press($"Level-{UserProfile.Theme_lastUnlokedLevel}");
        WaitFor("Boost");
        Screen.Press("btn-play");
        Screen.WaitForBoard();
    }

    /// <summary>Wins this many levels and waits for the booster screen of the next, or for the complete popup.</summary>
    public void Win(int levels)
    {
        var run = Run;
        for (int i = 0; i < levels; i++)
        {
            Play();
            bool isLast = UserProfile.CurrentLevel == run.totalLevels;
            LevelScreen.Hud.moveCount = 1;
            LevelScreen.Win();
            if (run.totalLevels == 10 && !isLast)
            {
                WaitFor("LevelComplete");
                Screen.Press("btn-next");
            }
            Screen.WaitForInput(run.Window(isLast ? "Complete" : "Boost"));
        }
    }

    /// <summary>Plays the next level until its rescue offer.</summary>
    public void RunOutOfMoves()
    {
        Play();
        LevelScreen.Lose();
        Screen.WaitForInput("RescueScreen-Ad");
    }

    public void WaitFor(string window) => Screen.WaitForInput(Run.Window(window));

    private void Launch()
    {
        Screen = new LevelScreen(_store, level: 1, addFeature: AddFeature, clock: () => Now);
        MapEvents.Current.PopupSources.RemoveAll(static source => source.Method.DeclaringType!.Namespace != typeof(LevelTournament).Namespace);
        MapLoop.Unlock(_furthest);
        MapLoop.LeaveLevel();
        Manager.InitLevelTournament();
        Screen.World.Run(4);
        Sync();
    }

    private void AddFeature()
    {
        _world = World.Current;
        PointBank.All(_world).AddRange(Banks);
    }
}
