using System.Numerics;
using Tundrelle.Engine;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Storage;
using Tundrelle.Game;
using Tundrelle.Game.Accounts;
using Tundrelle.Game.Accounts.Legal;
using Tundrelle.Game.Ads.Network;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Embedded;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Services.Settings;
using Tundrelle.Game.Shop.Billing;
using Tundrelle.Game.Social;
using Tundrelle.Game.Tutorials;
using Tundrelle.Game.Ui.Stack;
using Tundrelle.Play.Journeys;
using Tundrelle.Play.Soak.Players.Outside;

namespace Tundrelle.Play.Soak.Players;

/// <summary>
/// A player who does anything at any time, over several runs of the program on the same files, while the outside fails now and then.
/// The seed decides everything.
/// </summary>
internal sealed class RandomPlayer
{
    public const int Actions = 2000;

    /// <summary>A run of the program ends without the player's doing about once in this many actions.</summary>
    private const int ActionsPerRun = 250;

    private const int ReportedActions = 30;

    private static readonly Vector2[] s_windows = [new(720, 1280), new(1280, 720), new(360, 640), new(1920, 1080), new(800, 800), new(500, 1400)];

    private readonly ulong _seed;
    private readonly Chance _chance;
    private readonly int _wanted;
    private readonly bool _isFolderDamaged;
    private readonly Trouble _trouble;
    private readonly Queue<string> _last = new();
    private PlayerStart _start;
    private World _world = null!;
    private DateTime _clock;
    private Vector2 _window = s_windows[0];
    private Holdings? _saved;
    private int _runs;
    private int _actions;

    /// <param name="damagedFolder">A player's files, some of them damaged; without them the player is new.</param>
    public RandomPlayer(ulong seed, MemoryStore? damagedFolder = null, int actions = Actions)
    {
        (_seed, _chance, _wanted) = (seed, new Chance(seed), actions);
        (Folder, _isFolderDamaged) = (damagedFolder ?? new MemoryStore(), damagedFolder is not null);
        _trouble = new Trouble(new Chance(~seed));
        _start = PlayerStart.Draw(_chance);
        _clock = _start.Day;
    }

    /// <summary>A window has opened.</summary>
    public event Action<string>? Opened;

    /// <summary>The player's files.</summary>
    public MemoryStore Folder { get; }

    /// <summary>Where a new player begins; null leaves it to chance.</summary>
    public int? Level { init => _start = _start with { Level = value ?? _start.Level }; }

    /// <summary>Replaces the cloud of each run.</summary>
    public Func<BackEnd, BackEnd> Cloud { get; init; } = static cloud => cloud;

    /// <returns>The first fault with what led to it, or null.</returns>
    public string? Play()
    {
        string? fault = null;
        while (fault is null && _actions < _wanted)
            fault = PlayRun();
        return fault is null ? null : $"seed {_seed} ({_start}): {fault}\n  {string.Join("\n  ", _last)}";
    }

    /// <summary>One run of the program, from its start to its end.</summary>
    private string? PlayRun()
    {
        var disk = new UnsureDisk(Folder, _trouble);
        _world = Launch(disk);
        var check = new PlayerCheck(_world, _saved, _runs == 0 ? _start.Coins : 0, _isFolderDamaged);
        GameStart.Begin(_world, _start.Options);
        if (AccountManager.instance.Service is { } accounts)
            AccountManager.instance.Service = new UnsureAccounts(accounts, _world.Inbox.OpenLine(), _trouble);
        if (_start.FollowsLessons)
            new SceneObject(_world, nameof(LessonWalker)).Add<LessonWalker>().Object.KeepAcrossScenes();
        _runs++;
        var hand = new RandomHand(_world, _chance);
        bool isOver = false;
        for (; _actions < _wanted && !isOver; _actions++)
        {
            Note(Act(hand));
            if (check.FindFault() is { } fault)
                return fault;
            isOver = _world.WantsToEnd || _world.WantsToRestart || _chance.Range(0, ActionsPerRun) == 0;
        }
        if (_chance.Coin() && new WayOn(_world, _chance).FindFault() is { } stuck)
            return stuck;
        return End(disk, check);
    }

    private World Launch(UnsureDisk disk)
    {
        World? world = null;
        world = new World(new WorldOptions
        {
            Content = ShippedContent.All,
            Store = disk,
            Seed = (_seed << 16) + (ulong)_runs,
            Headless = !_start.IsSeen,
            WaitsForWorkers = true,
            WindowSize = _window,
            Clock = () => _clock.AddSeconds(world?.RealTime ?? 0),
            Http = new UnsureWeb(_trouble, new Chance(_seed), () => _clock),
        });
        StackManager.OnScreenStatusUpdatedEvent += (isOpened, window) =>
        {
            if (isOpened)
                Opened?.Invoke(window);
        };
        KeyManager.Initialize(_start.Settings);
        var cloud = Cloud(EmbeddedBackEnd.Open(world, world.Inbox.Chance));
        CloudLink.Use(cloud with
        {
            Tables = new LossyTables(cloud.Tables, () => _trouble.Hits(Port.Cloud)),
            Objects = new UnsureObjects(cloud.Objects, _trouble),
        });
        AdClient.Current.Network = new UnsureAdverts(AdClient.Current.Network, world.Inbox.OpenLine(), _trouble);
        StorePurchaseManager.Instance.Store = new UnsureStore(StorePurchaseManager.Instance.Store, world.Inbox.OpenLine(), _trouble);
        if (_start.HasFriends)
            FacebookManager.instance.Use(new UnsureFriends(world.Inbox.OpenLine(), _trouble, _chance));
        return world;
    }

    /// <summary>Ends the program, half of the time without warning. What it had saved must be there at the next start, unless an erasure was due.</summary>
    private string? End(UnsureDisk disk, PlayerCheck check)
    {
        bool isKill = !_world.WantsToEnd && !_world.WantsToRestart && _chance.Coin();
        if (!isKill)
            _world.Quit();
        Note(isKill ? "the program is killed" : "the program ends");
        _saved = disk.IsSafe && !DataErasure.instance.IsErasing ? Holdings.Now : null;
        _clock = _world.UtcNow + (_chance.Coin() ? TimeSpan.Zero : Shift());
        return check.FindFault();
    }

    private void Note(string action)
    {
        if (_last.Count == ReportedActions)
            _last.Dequeue();
        _last.Enqueue(FormattableString.Invariant($"run {_runs}, {_world.RealTime:0.0} s, {StackManager.instance.PeekScreenName()}: {action}"));
    }

    private string Act(RandomHand hand)
    {
        switch (_chance.Range(0, 100))
        {
            case 0:
                return _trouble.Change();
            case 1:
                _world.View.WindowSize = _window = _chance.Pick(s_windows);
                return $"resizes the window to {_window}";
            case 2:
                var away = _chance.Coin() ? TimeSpan.FromSeconds(_chance.Range(1, 100)) : Shift();
                LeaveWindow(away);
                return $"looks at another window for {away}";
            case 3 when _chance.Coin():
                var jump = Shift();
                _clock += jump;
                return $"the clock jumps by {jump}";
            default:
                string action = hand.Act();
                _world.Run(Pause());
                return action;
        }
    }

    /// <summary>The world stands still without focus, but the window may change its size.</summary>
    private void LeaveWindow(TimeSpan away)
    {
        _world.SetFocus(false);
        _clock += away;
        if (_chance.Range(0, 4) == 0)
        {
            _world.View.WindowSize = _window = _chance.Pick(s_windows);
            _world.Step();
        }
        _world.SetFocus(true);
    }

    private double Pause() => _chance.Range(0, 20) switch
    {
        0 => 0,
        1 => _chance.Range(5f, 20f),
        < 8 => _chance.Range(1f, 2.5f),
        _ => _chance.Range(0.02f, 0.8f),
    };

    private TimeSpan Shift() => _chance.Range(0, 4) switch
    {
        0 => -TimeSpan.FromHours(_chance.Range(1, 72)),
        1 => TimeSpan.FromDays(_chance.Range(1, 20)),
        _ => TimeSpan.FromMinutes(_chance.Range(1, 1500)),
    };
}
