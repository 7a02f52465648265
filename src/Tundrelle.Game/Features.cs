using Tundrelle.Game.Tutorials;

namespace Tundrelle.Game;

/// <summary>The one place that adds the features to a new game. Their order here is the order in which their listeners run.</summary>
internal static class Features
{
    /// <summary>One method for each feature. It runs before the first scene is loaded, so it only subscribes.</summary>
    private static readonly Action<World>[] s_all =
    [
        Screens.Map.Episodes.EpisodeEnd.AddTo,
        Lessons.AddTo,
        Stories.AddTo,
        Ads.AdsFeature.AddTo,
        Shop.ShopFeature.AddTo,
        Rewards.RewardsFeature.AddTo,
        Shop.SalesFeature.AddTo,
        Social.SocialFeature.AddTo,
        Reviews.ReviewsFeature.AddTo,
        Events.EventsFeature.AddTo,
        Editor.CreatorManager.AddTo,
        Accounts.AccountsFeature.AddTo,
    ];

    public static void AddTo(World world)
    {
        foreach (var add in s_all)
            add(world);
    }
}
