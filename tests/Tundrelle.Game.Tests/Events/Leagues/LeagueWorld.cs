using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Events.Leagues;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;
using Tundrelle.Game.Tests.Cloud;

namespace Tundrelle.Game.Tests.Events.Leagues;

/// <summary>An operator's star tournament with prizes of 100 coins less the rank, and a clock that only the test moves.</summary>
internal sealed class LeagueRun
{
    public const int Id = 7, EntryScore = 20;

    /// <summary>Far from the dates of other tests, which may share the tables.</summary>
    private static readonly DateTime s_start = new(2041, 5, 1, 8, 0, 0, DateTimeKind.Utc);

    private readonly ITables _tables;

    public LeagueRun(ITables tables, int slotLimit = 20, int id = Id, int startDay = 0)
    {
        _tables = tables;
        Now = s_start.AddDays(startDay);
        End = Now.AddDays(3);
        Key = Schema.LeagueRuns.Key($"{id}", "Star");
        tables.Put(Schema.LeagueRuns, Key.With(new()
        {
            ["StartDate"] = ServerTime.Write(Now),
            ["EndDate"] = ServerTime.Write(End),
            ["MinimumScore"] = EntryScore,
            ["UserLimit"] = 1000,
            ["SloatLimit"] = slotLimit,
            ["UpgradeValue"] = "Bronze_30;Gold_20",
            ["DegradeValue"] = "Gold_25",
        }));
        tables.PutMany(Schema.StarPrizes,
        [
            .. from league in Enum.GetNames<LeagueType>()
               from rank in Enumerable.Range(1, 10)
               select Schema.StarPrizes.Key(league, rank).With(new() { ["Rewards"] = $"Coin_{PrizeOf(rank)}" }),
        ]);
    }

    public DateTime Now { get; set; }

    public DateTime End { get; }

    public Row Key { get; }

    public int UserCount => _tables.Get(Schema.LeagueRuns, Key).Value!.Int("UserCount");

    public static int PrizeOf(int rank) => rank <= 10 ? 100 - rank : 0;

    public Row? RowOf(LeagueWorld player) => _tables.Get(Schema.LeagueSlots, Schema.LeagueSlots.Key(player.Id, Key.Text("Id"))).Value;
}

/// <summary>A player's profile, cloud and leagues, without screens. Each member makes its world the current one.</summary>
internal sealed class LeagueWorld
{
    private readonly World _world;

    /// <param name="playerId">The id that the device has stored.</param>
    public LeagueWorld(BackEnd backEnd, LeagueRun run, IStore? store = null, string? playerId = null, ulong seed = 1, LeagueType? league = null)
    {
        _world = new(new() { Content = ShippedContent.All, Store = store, Seed = seed, Clock = () => run.Now });
        if (playerId is not null)
            _world.Preferences.SetString($"UserUniqueId_{backEnd.Name}", playerId);
        if (league is { } start)
            _world.Preferences.SetInt("CurrentLeagueStatus", (int)start);
        CloudLink.Use(backEnd);
        FirebaseController.remoteConfig.league_tournament_min_level = 0;
        DataBaseManager.instance.ProfileMerged += LeagueManager.instance.OnProfileMerged;
        DataBaseManager.instance.SyncCompleted += LeagueManager.instance.CheckForTournaments;
        DataBaseManager.instance.Begin(new SceneObject(_world, nameof(UserProfile)).Add<UserProfile>(), LevelFiles.FaultOf);
        Settle();
    }

    public World World => _world.Enter();

    public LeagueManager Manager => World.Shared<LeagueManager>();

    public StarTournamentController Star => World.Shared<StarTournamentController>();

    public string Id => World.Preferences.GetString("UserUniqueId");

    public int Coins
    {
        get
        {
            _world.Enter();
            return UserProfile.CurrencyBalance;
        }
    }

    /// <summary>Steps the worlds in turn, so that their requests overlap, and then lets each come to rest.</summary>
    public static void SettleAll(IReadOnlyList<LeagueWorld> players)
    {
        for (int step = 0; step < 3; step++)
        {
            foreach (var player in players)
                player.World.Step();
        }
        foreach (var player in players)
            player.Settle();
    }

    public void Settle() => Device.Settle(World);

    public void Sync()
    {
        World.Shared<DataBaseManager>().GetUserProfileData("");
        Settle();
    }

    /// <summary>Scores as a won level does.</summary>
    public LeagueWorld Win(int points)
    {
        if (Manager.DoEntryCountStarted)
            Manager.UpdateTournamentEntryScore(points);
        else
            Star.IncreamentTournamentScore(points);
        Settle();
        return this;
    }

    public RequestStatus Claim()
    {
        List<RequestStatus> answers = [];
        Star.CallClaim(answers.Add);
        Settle();
        return Assert.Single(answers);
    }
}
