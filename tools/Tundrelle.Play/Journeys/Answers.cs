using Tundrelle.Engine;
using Tundrelle.Game.Screens.Lives;

namespace Tundrelle.Play.Journeys;

/// <summary>Which buttons the player tries in each window, the favourite first. What costs something is chosen by chance.</summary>
/// <param name="buys">The player pays in the shop and takes offers.</param>
internal sealed class Answers(Chance chance, bool buys)
{
    /// <summary>Buttons that lead on and cost nothing; they answer every window that is not listed.</summary>
    private static readonly string[] s_onward =
    [
        "btn-ok", "btn-claim", "btn-box-2", "btn-next", "btn-replay", "btn-play", "btn-playon", "btn-positive", "btn-quit",
        "btn-no-thanks", "btn-close",
    ];

    /// <summary>The consent panel and the store's sheet are no windows of the stack.</summary>
    public static IReadOnlyList<string> AboveAllWindows { get; } = ["btn-accept", "btn-get"];

    public static IReadOnlyList<string> Boosters { get; } = ["btn-power-7", "btn-power-8", "btn-power-9", "btn-power-10"];

    public bool WaitsForLife() => chance.Coin();

    public IEnumerable<string> To(string window) => window switch
    {
        // While a booster is taught, its help covers everything else.
        "BoostScreen" => [.. Sometimes(10, chance.Pick(Boosters)), "btn-play", .. Boosters],
        LifeScreen.WindowName => [.. Sometimes(30, "btn-coins"), "btn-close"],
        "RescueScreen-Ad" => [.. Sometimes(30, "btn-playon"), .. Sometimes(40, "btn-spin"), "btn-close"],
        "SpinScreen" => ["btn-FreeStop", .. Sometimes(50, "btn-PaidStop"), "btn-close"],
        _ => [.. Sometimes(buys ? 50 : 0, "btn-buy"), .. s_onward],
    };

    private string[] Sometimes(int percent, string button) => chance.Range(0, 100) < percent ? [button] : [];
}
