using System.Numerics;
using Tundrelle.Engine;
using Tundrelle.Engine.Storage;
using Tundrelle.Game;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Screens.Menu;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Play.Journeys;

/// <summary>A player's first days: one run of the program a day on the same files, upright and wide by turns.</summary>
/// <param name="buys">The player pays in the shop and takes offers.</param>
internal sealed class Journey(IStore store, ulong seed, bool buys)
{
    private static readonly DateTime s_firstLaunch = new(2026, 1, 12, 9, 0, 0, DateTimeKind.Utc);

    /// <summary>From the end of one day's play to the start of the next, so that what is daily has fallen due.</summary>
    private static readonly TimeSpan s_night = TimeSpan.FromHours(24);

    private readonly Answers _answers = new(new Chance(seed), buys);
    private DateTime _launch = s_firstLaunch;

    public event Action<WindowVisit>? Opened;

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
        return null;
    }

    private string? PlayDay(int day, int lastLevel)
    {
        World? world = null;
        world = new World(new WorldOptions
        {
            Content = ShippedContent.All,
            Store = store,
            Seed = seed * 1000 + (ulong)day,
            WindowSize = day % 2 == 1 ? new Vector2(720, 1280) : new Vector2(1280, 720),
            Clock = () => _launch.AddSeconds(world?.RealTime ?? 0),
        });
        StackManager.OnScreenStatusUpdatedEvent += (isOpened, window) =>
        {
            if (isOpened)
                Opened?.Invoke(Visit(day, window));
        };
        var player = new Traveller(world, _answers, lastLevel);
        player.WaitsForLife += () => _launch = _launch.AddSeconds(LifeController.instance.RefillTime);
        GameStart.Begin(world, new StartOptions());
        string? problem = player.PlayUntilQuit();
        world.Quit();
        _launch = world.UtcNow + s_night;
        return problem;
    }

    private static WindowVisit Visit(int day, string window) => MainScene.isGameLoaded
        ? new(day, UserProfile.lastUnlokedLevel, window, UserProfile.CurrencyBalance, LifeController.instance.livesCount)
        : new(day, 0, window, 0, 0);
}
