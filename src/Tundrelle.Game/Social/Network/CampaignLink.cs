using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Social.Network;

/// <summary>Stores the link of the campaign through which the game was installed, once.</summary>
internal static class CampaignLink
{
    private const int NothingToSend = 2;

    public static void Fetch(ISocialNetwork network)
    {
        var stored = World.Current.Preferences;
        if (stored.Has(StoredKeys.FacebookRef))
            return;
        network.FetchAppLink(link =>
        {
            stored.SetString(StoredKeys.FacebookRef, link.Ref);
            stored.SetString(StoredKeys.FacebookTargetUrl, link.TargetUrl);
            stored.SetString(StoredKeys.FacebookUrl, link.Url);
            if (link == new AppLink())
                stored.SetInt(StoredKeys.FetchDeferredAppLinkData, NothingToSend);
        });
    }
}
