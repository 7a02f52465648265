using Tundrelle.Engine;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Lives;
using Tundrelle.Game.Shop;

namespace Tundrelle.Play.Journeys;

/// <summary>Which buttons the player tries in each window, the favourite first. What costs something is chosen by chance.</summary>
/// <param name="buys">The player pays in the shop and takes offers.</param>
internal sealed class Answers(Chance chance, bool buys)
{
    /// <summary>From this level on, the player gives up every tenth one a few times before trying in earnest.</summary>
    private const int FirstLevelGivenUp = 20;
    private const int TimesGivenUp = 3;

    private const string TimedOffer = "SuperSaleShopScreen";

    /// <summary>Buttons that lead on and cost nothing; they answer every window that is not listed.</summary>
    private static readonly string[] s_onward =
    [
        "btn-ok", "btn-claim", "btn-box-2", "btn-next", "btn-replay", "btn-play", "btn-playon", "btn-positive", "btn-quit",
        "btn-no-thanks", "btn-close",
    ];

    private static readonly string[] s_sideButtons =
    [
        "btn-sale", "btn-offer", "btnSingleDaySale", "btn_TrophyTournament", "btn_tournament", "btn_startournament", "btnCandyTournament",
        "btn_5LevelTournament", "btn_10LevelTournament", "Event-Container",
    ];

    private bool _hasMetTimedOffer;
    private bool _isLate;

    /// <summary>The consent panel, the store's sheet, adverts and the help for videos are not windows of the stack.</summary>
    public static IReadOnlyList<string> AboveAllWindows { get; } =
        ["btn-accept", "btn-get", "btn-video-collect", "btn-ad-continue", "btn-video-help", "btn-combo-help", "btn-great"];

    public static IReadOnlyList<string> Boosters { get; } = ["btn-power-7", "btn-power-8", "btn-power-9", "btn-power-10"];

    /// <summary>The map's buttons of offers and events that the player has not pressed today.</summary>
    public List<string> UnseenOffers { get; } = [];

    /// <summary>A payer has the adverts removed towards the journey's end.</summary>
    public bool WantsAdsRemoved => buys && _isLate && !InAppDataManager.AreAdsRemoved;

    /// <summary>The player spends freely until the coins fall short of a rescue, a life or a power for the first time.</summary>
    private static bool IsLavish => World.Current.Preferences.GetInt(StoredKeys.NotEnoughConditionTriggered) == 0;

    /// <summary>A payer holds out for the timed offer, which an earlier purchase would forestall, but not to the journey's end.</summary>
    private bool Pays => buys && (_isLate || _hasMetTimedOffer);

    /// <param name="isLate">The day lies in the last quarter of the journey.</param>
    public void BeginDay(bool isLate)
    {
        _isLate = isLate;
        UnseenOffers.Clear();
        UnseenOffers.AddRange(s_sideButtons);
    }

    /// <summary>Whether the player leaves the level at once.</summary>
    public static bool GivesUp(int level, int retries) => level >= FirstLevelGivenUp && level % 10 == 0 && retries < TimesGivenUp;

    public bool WaitsForLife() => chance.Coin();

    /// <summary>On the map of a level tournament or of the theme.</summary>
    public IEnumerable<string> OnEventMap() => [.. Sometimes(20, "btn-eventExit"), $"Level-{UserProfile.Theme_lastUnlokedLevel}", "btn-eventExit"];

    public IEnumerable<string> To(string window)
    {
        _hasMetTimedOffer |= window == TimedOffer;
        return Favourites(window);
    }

    private IEnumerable<string> Favourites(string window) => window switch
    {
        // While a booster is taught, its help covers everything else.
        "BoostScreen" => [.. Sometimes(IsLavish ? 60 : 0, Boosters[0]), .. Sometimes(10, chance.Pick(Boosters)), "btn-play", .. Boosters],
        "LevelTournament_5_Boost" or "LevelTournament_10_Boost" => [.. Sometimes(4, "btn-close"), "btn-play"],
        "LevelTournament_5_Rematch" or "LevelTournament_10_Rematch" => [.. Sometimes(50, "btn-watch-video"), "btn-close"],
        LifeScreen.WindowName => [.. Sometimes(IsLavish ? 100 : 30, "btn-coins"), "btn-close"],
        "RescueScreen-Ad" => [.. Sometimes(IsLavish ? 100 : 30, "btn-playon"), .. Sometimes(40, "btn-spin"), "btn-close"],
        "SpinScreen" => ["btn-FreeStop", "btn-VideoStop", .. Sometimes(50, "btn-PaidStop"), "btn-close"],
        "Halloween_Banner" => ["btn-close"],
        TimedOffer when buys => ["btn-buy"],
        _ => [.. Sometimes(Pays ? 50 : 0, "btn-buy"), .. s_onward],
    };

    private string[] Sometimes(int percent, string button) => chance.Range(0, 100) < percent ? [button] : [];
}
