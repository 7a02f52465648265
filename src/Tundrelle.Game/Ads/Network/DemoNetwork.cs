using Tundrelle.Engine.Outside;
using Tundrelle.Game.Ads.Playback;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Ads.Network;

/// <summary>
/// The network that the game ships with. It contacts no address, and its rewarded video is a clip of the game's own powers.
/// Adverts that the player does not ask for are placeholders in the demo, and otherwise have no fill.
/// </summary>
internal sealed class DemoNetwork(World world) : IAdNetwork
{
    public const string Name = "demo";

    private readonly InboxLine _line = world.Inbox.OpenLine();
    private int _responses;

    public void Initialize(Action done) => _line.Post(done);

    public void SetConsent(bool personalised)
    {
        // Everybody sees the same ads.
    }

    public void Load(AdKind kind, string unit, IReadOnlyDictionary<string, string> extras, Action<IAd?, AdError?> done)
        => _line.Post(() =>
        {
            var ad = Fill(kind, $"{Name}-{++_responses}");
            done(ad, ad is null ? new AdError(Name, AdError.NoFill, "No fill.") : null);
        });

    private static IAd? Fill(AdKind kind, string responseId) => kind switch
    {
        AdKind.Rewarded => new DemoAd(responseId, RewardedClip.Open),
        AdKind.Interstitial when GameMode.IsDemo => new DemoAd(responseId, static () => FullScreenAd.Open<FullScreenAd>("Screens/Ads/DemoInterstitial")),
        AdKind.AppOpen when GameMode.IsDemo => new DemoAd(responseId, static () => FullScreenAd.Open<FullScreenAd>("Screens/Ads/DemoAppOpen")),
        AdKind.Banner when GameMode.IsDemo => new DemoBanner(responseId),
        _ => null,
    };
}
