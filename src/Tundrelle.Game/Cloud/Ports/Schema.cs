using System.Reflection;

namespace Tundrelle.Game.Cloud.Ports;

/// <summary>All tables of the game, for both back ends.</summary>
public static class Schema
{
    private const string Player = "Unique_Id";

    /// <summary>The range key of tables that collect records: the time of writing and a counter.</summary>
    private const string Record = "RecordId";

    // What players write about themselves.
    public static readonly Table Profiles = new("tundrelle_userprofile", Player, Index: new("FB_Id-index", "FB_Id"));
    public static readonly Table Levels = new("tundrelle_userleveldata", Player, Number("LevelNo"));
    public static readonly Table EmailAccounts = new("tundrelle_useremaildata", "Email_Id", Index: new("Unique_Id-index", Player));
    public static readonly Table ErasureRequests = new("Personalizedata_DeleteReq_Info", Player);
    public static readonly Table Purchases = new("tdl_purchase_data", Player, "OrderId");
    public static readonly Table PayingPlayers = new("tdl_paying_users", Player);
    public static readonly Table Support = new("tdl_support_data", Player, Record);
    public static readonly Table Sharing = new("tdl_sharing_data", Player, Record);
    public static readonly Table ShopVisits = new("tdl_shop_details", Player, Record);
    public static readonly Table LeagueSlots = new("tdl_tournamentslot", Player, "Tournament_Id", new("SlotTime-League-index", "SlotTime", "League"));
    public static readonly Table StarClicks = new("tdl_star_tournamentslot", Player, "Tournament_Id");
    public static readonly Table SeasonSlots = new("tdl_seasontournament_slots", Player, "Tournament_Id", new("SlotNo-StartTime-index", Number("SlotNo"), "StartTime"));
    public static readonly Table PlayerOffers = new("tdl_dynamic_offers_individuals_data", "UniqueId", "OfferDate");
    public static readonly Table ConditionalOffers = new("tdl_conditional_offers_data", "UniqueId", "OfferDate");
    public static readonly Table StarterOffers = new("tdl_starter_offers_data", "UniqueId", Number("PopupViewed"));
    public static readonly Table HouseAdverts = new("tdl_crossplatform_banner_data", Player, "GameTitle");

    // Counters of all players.
    public static readonly Table OfferTotals = new("tdl_dynamic_offers_all_data", "OfferTitle");
    public static readonly Table LevelLoadConditions = new("tdl_level_load_conditions", "ConditionTitle");

    // The operator writes these rows; players raise their counters.
    public static readonly Table LeagueRuns = new("tdl_tournaments", "Id", "TournamentName");
    public static readonly Table Seasons = new("tdl_seasontournaments", "Tournament_Id");
    public static readonly Table LevelEvents = new("tdl_level_tournament", Number("Id"));
    public static readonly Table TrophyEvents = new("tdl_trophy_tournament", Number("Id"));
    public static readonly Table GiftEvents = new("tdl_gift_tournament_details", Number("Id"));
    public static readonly Table AdConditions = new("tdl_ads_data", "ConditionTitle");
    public static readonly Table ThemeSaleConditions = new("tdl_theme_sale_conditions_data", "ConditionTitle");

    // The operator writes these rows; players only read them.
    public static readonly Table BlastPrizes = new("tdl_blast_league_rewards", "LeagueType", Number("Rank"));
    public static readonly Table StarPrizes = new("tdl_Star_league_rewards", "LeagueType", Number("Rank"));
    public static readonly Table Offers = new("tdl_dynamic_offers", Number("OfferId"));
    public static readonly Table Constants = new("tdl_constants", "Name");
    public static readonly Table EpisodeAnnouncements = new("tdl_episode_updates", "Platform", "AppVersion");

    /// <summary>The tables that no player writes to.</summary>
    public static IReadOnlyList<Table> ReadOnly { get; } = [BlastPrizes, StarPrizes, Offers, Constants, EpisodeAnnouncements];

    /// <summary>The runs of the timed events.</summary>
    public static IReadOnlyList<Table> Runs { get; } = [LeagueRuns, Seasons, LevelEvents, TrophyEvents, GiftEvents];

    /// <summary>The operator's rows in which players raise counters and change nothing else.</summary>
    public static IReadOnlyList<Table> Counted { get; } = [.. Runs, AdConditions, ThemeSaleConditions];

    public static IReadOnlyList<Table> All { get; } =
        [.. typeof(Schema).GetFields(BindingFlags.Public | BindingFlags.Static).Select(static table => table.GetValue(null)).OfType<Table>()];

    /// <summary>The tables whose rows each belong to one player, and go with that player's erasure.</summary>
    public static IReadOnlyList<Table> OfPlayers { get; } = [.. All.Where(static table => table.AllKeys.Any(static key => key.Name is Player or "UniqueId"))];

    private static KeyAttribute Number(string name) => new(name, IsNumber: true);
}
