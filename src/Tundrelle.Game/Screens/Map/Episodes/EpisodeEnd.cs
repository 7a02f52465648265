using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Map.Episodes;

/// <summary>The celebration of a completed episode: its box, and then the unlock popup of the next one.</summary>
public static class EpisodeEnd
{
    public static void AddTo(World world)
    {
        var map = world.Shared<MapEvents>();
        map.EpisodeEndSteps.Add(Celebrate);
        map.PopupSources.Add(OfferLastBox);
    }

    private static IEnumerator<Wait> Celebrate(int episode)
    {
        if (EpisodeChest.StateOf(episode) == ChestState.Claimable)
            coinCollectAnimation.Open(episode, callUnlockEpisode: true);
        else
            EpisodeUnlock.Open(episode + 1);
        yield break;
    }

    /// <summary>The game's last level unlocks no level, so the entry sequence has no walk to celebrate.</summary>
    private static void OfferLastBox()
    {
        if (EpisodeScreenManager.EpisodeData is not { _unlockEpisode: true, _unlockLevel: false } || UserProfile.instance is not { } profile)
            return;
        EpisodeScreenManager.AddDetailsInPopupList(PopupQueue.Call(nameof(coinCollectAnimation), PopupPriority.DailyRewards, () =>
        {
            if (EpisodeChest.StateOf(profile.InGameEpisodes) == ChestState.Claimable)
                coinCollectAnimation.Open(profile.InGameEpisodes, callUnlockEpisode: false);
        }));
    }
}
