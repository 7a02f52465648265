using System.Numerics;
using Tundrelle.Engine;
using Tundrelle.Engine.Storage;
using Tundrelle.Game;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Embedded;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Screens.Menu;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Play.Journeys;

/// <summary>A player's first days: the program runs each day on the same files, upright and wide by turns.</summary>
internal sealed class Journey(IStore store, JourneyPlan plan)
{
    private static readonly DateTime s_firstLaunch = new(2026, 1, 12, 9, 0, 0, DateTimeKind.Utc);

    /// <summary>From the end of one day's play to the start of the next, so that what is daily has fallen due.</summary>
    private static readonly TimeSpan s_night = TimeSpan.FromHours(24);

    /// <summary>A kill comes at most this many seconds after the launch.</summary>
    private const int LatestKill = 600;

    private readonly Answers _answers = new(new Chance(plan.Seed), plan.Buys);
    private readonly Chance _mishaps = new(~plan.Seed);
    private DateTime _launch = s_firstLaunch;

    public event Action<WindowVisit>? Opened;

    public IReadOnlyList<IJourneyWatch> Watches { get; } = [new AdvertWatch(plan), new PrizeWatch()];

    /// <summary>Wins the levels up to the given one, an equal share each day.</summary>
    /// <returns>The first error in the log, or where the player could not go on; null when all went well.</returns>
    public string? Play(int levels, int days)
    {
        for (int day = 1; day <= days; day++)
        {
            _answers.BeginDay(isLate: 4 * day > 3 * days);
            if (PlayDay(day, (levels * day + days - 1) / days) is { } problem)
                return $"day {day}, level {UserProfile.lastUnlokedLevel}: {problem}";
        }
        return Watches.Select(static watch => watch.Conclude()).FirstOrDefault(static problem => problem is not null);
    }

    private string? PlayDay(int day, int lastLevel)
    {
        for (int run = 0; ; run++)
        {
            var world = NewWorld(day, run);
            var player = new Traveller(world, _answers, lastLevel);
            player.WaitsForLife += () => _launch = _launch.AddSeconds(LifeController.instance.RefillTime);
            GameStart.Begin(world, new StartOptions(Demo: plan.IsDemo));
            string? problem = player.PlayUntilQuit(killTime: run < plan.Kills ? _mishaps.Range(1, LatestKill) : double.MaxValue);
            _launch = world.UtcNow;
            if (problem is null && !world.WantsToEnd)
                continue;
            world.Quit();
            _launch += s_night;
            return problem;
        }
    }

    private World NewWorld(int day, int run)
    {
        World? world = null;
        world = new World(new WorldOptions
        {
            Content = ShippedContent.All,
            Store = store,
            Seed = plan.Seed * 1000 + (ulong)day + ((ulong)run << 32),
            WaitsForWorkers = true,
            WindowSize = day % 2 == 1 ? new Vector2(720, 1280) : new Vector2(1280, 720),
            Clock = () => _launch.AddSeconds(world?.RealTime ?? 0),
        });
        StackManager.OnScreenStatusUpdatedEvent += (isOpened, window) =>
        {
            if (isOpened)
                Opened?.Invoke(Visit(day, window));
        };
        if (plan.LostPercent > 0)
        {
            var embedded = EmbeddedBackEnd.Open(world, world.Inbox.Chance);
            CloudLink.Use(embedded with { Tables = new LossyTables(embedded.Tables, () => _mishaps.Range(0, 100) < plan.LostPercent) });
        }
        foreach (var watch in Watches)
            watch.Follow(world);
        return world;
    }

    private static WindowVisit Visit(int day, string window) => MainScene.isGameLoaded
        ? new(day, UserProfile.lastUnlokedLevel, window, UserProfile.CurrencyBalance, LifeController.instance.livesCount)
        : new(day, 0, window, 0, 0);
}
