using System.Numerics;
using Tundrelle.Engine;
using Tundrelle.Engine.Scenes;
using Tundrelle.Game;
using Tundrelle.Game.Ads.Playback;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Tutorials;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;
using Tundrelle.Play.Journeys;
using Tundrelle.Play.Soak.Players.Outside;

namespace Tundrelle.Play.Soak.Hasty;

/// <summary>
/// Plays levels from the map sensibly, but acts rashly at some moments: in the very step in which something has changed, or shortly after.
/// However that goes, each level must come to one end, lead back to the map, and leave everything there as it was. The seed decides everything.
/// </summary>
internal sealed class HastyPlayer
{
    /// <summary>Levels for each player.</summary>
    public const int Levels = 8;

    /// <summary>Seconds without a change after which the game is stuck.</summary>
    private const double Patience = 45;

    /// <summary>Seconds after which a level counts as endless.</summary>
    private const double Endurance = 900;

    private const int ReportedNotes = 60;

    private static readonly DateTime s_day = new(2026, 1, 12, 9, 0, 0, DateTimeKind.Utc);

    /// <summary>Levels with lessons, new elements, bosses and each kind of goal, and the first timed ones.</summary>
    private static readonly int[] s_levels = [1, 2, 3, 5, 8, 12, 19, 26, 31, 39, 60, 99, 140, 260, 401, 402, 403, 420, 621, 700, 1500, 1701, 3000];

    private readonly ulong _seed;
    private readonly Chance _chance;
    private readonly World _world;
    private readonly RashHand _rash;
    private readonly CalmHand _calm;
    private readonly Queue<string> _notes = new();

    /// <summary>Half a day passes between two levels, so that the lives are full.</summary>
    private TimeSpan _pause;
    private LevelMoment _moment;
    private double _lastChange;
    private double _nextDeed;
    private int _deedsLeft;
    private string? _fault;

    public HastyPlayer(ulong seed)
    {
        (_seed, _chance) = (seed, new Chance(seed));
        World? world = null;
        _world = world = new World(new WorldOptions
        {
            Content = ShippedContent.All,
            Seed = seed,
            Headless = _chance.Range(0, 4) > 0,
            WaitsForWorkers = true,
            WindowSize = _chance.Coin() ? new Vector2(720, 1280) : new Vector2(1280, 720),
            Clock = () => s_day + _pause + TimeSpan.FromSeconds(world?.RealTime ?? 0),
            Http = new UnsureWeb(new Trouble(new Chance(~seed)), new Chance(seed), static () => s_day),
        });
        _rash = new RashHand(_world, _chance);
        _calm = new CalmHand(_world, _chance);
        _world.Log.Sink = text => _fault ??= text.StartsWith("error", StringComparison.Ordinal) ? text : null;
    }

    /// <returns>The first fault with what led to it, or null.</returns>
    public string? Play()
    {
        ReachMap(_chance.Coin() ? _chance.Pick(s_levels) + _chance.Range(0, 8) : _chance.Range(1, 2000));
        for (int level = 1; level <= Levels; level++)
        {
            if (PlayLevel() is { } fault)
                return $"seed {_seed}, level {UserProfile.CurrentLevel}: {fault}\n  {string.Join("\n  ", _notes)}";
        }
        return null;
    }

    /// <summary>Begins as a player who has come to that level.</summary>
    private void ReachMap(int level)
    {
        GameStart.Begin(_world, new StartOptions(Level: 1, SkipMenu: true));
        new SceneObject(_world, nameof(LessonWalker)).Add<LessonWalker>().Object.KeepAcrossScenes();
        if (_chance.Coin())
            MapEvents.Current.PopupSources.Clear();
        _world.Run(8);
        UserProfile.AddCurrency(60, GoldType.Free);
        UserProfile.instance!.CreatenodeWithDefaultValue(level, "");
        UserProfile.instance.UpdateLevelXmlIfNeeded(doSaveXML: true);
        UserProfile.instance.LoadLevelData();
        LeaveLevel();
    }

    private static void LeaveLevel()
    {
        GamePlayUI.instance.ResetLevel();
        StackManager.instance.ReturnTo(EpisodeScreenManager.ScreenName, 1);
    }

    private string? PlayLevel()
    {
        _pause += TimeSpan.FromHours(12);
        foreach (var power in UserProfile.instance!.PowerDetails.ToList())
            UserProfile.instance.SetPowerCount(power.powerId, _chance.Range(0, 3), PowerSetOperation.PurchasedByCoin, isPowerUsed: false);
        if (!OpenNextLevel())
            return $"the map never leads to a level: {LevelMoment.Now}";
        _calm.BeginLevel();
        var check = new LevelCheck(_world);
        _deedsLeft = _chance.Range(1, 16);
        (_nextDeed, _lastChange) = (double.MaxValue, _world.RealTime);
        double start = _world.RealTime;
        while (!check.IsOver)
        {
            _world.Step();
            Look();
            if ((_fault ?? check.FindFault()) is { } fault)
                return fault;
            if (_world.RealTime > _lastChange + Patience && !FullScreenAd.IsShowing)
                return $"stuck: {PlayersTurn.Hindrances}, paused by [{string.Join(", ", PlayState.PausedBy)}]";
            if (_world.RealTime > start + Endurance)
                return "the level never ends";
            if (_world.RealTime >= _nextDeed)
                ActRashly();
            else if (_nextDeed == double.MaxValue && _calm.Act() is { } deed)
                Note($"> {deed}");
        }
        return OpenNextLevel() ? _fault ?? check.FindFaultOnMap() : $"the map never takes input: {LevelMoment.Now}";
    }

    /// <summary>Acts rashly on the map too, and then answers what opens there until the window of the next level is open.</summary>
    private bool OpenNextLevel()
    {
        for (int deeds = _chance.Range(0, 6); deeds > 0; deeds--)
        {
            Run(_chance.Range(0.02f, 2.5f));
            Note($"> {_rash.Act()}");
        }
        for (int look = 0; look < 160 && _fault is null; look++)
        {
            Run(0.7);
            if (GamePlay.instance is not null)
                LeaveLevel();
            else if (_calm.OpenLevel())
                return true;
        }
        return _fault is not null;
    }

    private void Run(double seconds)
    {
        for (double end = _world.RealTime + seconds; _world.RealTime < end;)
        {
            _world.Step();
            Look();
        }
    }

    /// <summary>Every change tempts the player, and so does a long wait.</summary>
    private void Look()
    {
        bool isTempted = _chance.Range(0, 400) == 0;
        if (LevelMoment.Now is var now && now != _moment)
        {
            (_moment, _lastChange) = (now, _world.RealTime);
            Note($"{now}");
            isTempted |= _chance.Range(0, 5) == 0;
        }
        if (isTempted && _deedsLeft > 0 && _nextDeed == double.MaxValue)
            _nextDeed = _world.RealTime + Delay();
    }

    /// <summary>In this step, in one of the next, or tenths of a second later.</summary>
    private double Delay() => _chance.Range(0, 4) switch
    {
        0 => 0,
        1 => _chance.Range(1, 4) / 60.0,
        _ => _chance.Range(1, 30) / 10.0,
    };

    /// <summary>One rash act is often followed by another.</summary>
    private void ActRashly()
    {
        Note($"> {_rash.Act()}");
        if (_chance.Range(0, 3) > 0)
        {
            _nextDeed = _world.RealTime + (_chance.Coin() ? _chance.Range(0, 4) / 60.0 : _chance.Range(1, 12) / 10.0);
            return;
        }
        _deedsLeft--;
        _nextDeed = double.MaxValue;
        _calm.Wait(1.5);
    }

    private void Note(string text)
    {
        if (_notes.Count == ReportedNotes)
            _notes.Dequeue();
        _notes.Enqueue(FormattableString.Invariant($"{_world.RealTime:0.00} {text}"));
    }
}
