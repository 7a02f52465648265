namespace Tundrelle.Game.Social.Network;

/// <summary>Stores the link of the campaign through which the game was installed, once.</summary>
internal static class CampaignLink
{
    private const int NothingToSend = 2;

    public static void Fetch(ISocialNetwork network)
    {
        var stored = World.Current.Preferences;
        if (stored.Has("Facebook_Ref"))
            return;
        network.FetchAppLink(link =>
        {
            stored.SetString("Facebook_Ref", link.Ref);
            stored.SetString("Facebook_TargetUrl", link.TargetUrl);
            stored.SetString("Facebook_Url", link.Url);
            if (link == new AppLink())
                stored.SetInt("FetchDeferredAppLinkData", NothingToSend);
        });
    }
}
