using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map.Scroll;

namespace Tundrelle.Game.Screens.Map.Episodes;

public enum ChestState
{
    Locked,
    Claimable,
    Claimed,
}

/// <summary>The reward chest at the end of an episode on the map.</summary>
public sealed class EpisodeChest : Component
{
    /// <summary>The picture of a chest that is locked or claimed.</summary>
    public Image resting { get; set; } = null!;

    /// <summary>The shining, hopping chest whose reward waits.</summary>
    public SceneObject waiting { get; set; } = null!;

    private int Episode => Object.GetAbove<ChestPlace>()!.Episode;

    public static ChestState StateOf(int episode)
    {
        if (UserProfile.instance is not { } profile || !profile.IsEpisodeCompleted(episode))
            return ChestState.Locked;
        return profile.World.Preferences.GetInt(UserProfile.EpisodeRewardKey(episode)) > 0 ? ChestState.Claimed : ChestState.Claimable;
    }

    public void Refresh() => Show(StateOf(Episode));

    public void Show(ChestState state)
    {
        waiting.Active = state == ChestState.Claimable;
        resting.Object.Active = !waiting.Active;
        resting.PictureName = state == ChestState.Claimed ? "lands/chest_open" : "lands/chest";
    }

    [Bound]
    public void OnChestPressed()
    {
        int episode = Episode;
        if (EpisodeScreen.instance is not { } map || StateOf(episode) == ChestState.Claimed)
            return;
        map.Answer(() =>
        {
            if (StateOf(episode) == ChestState.Claimable)
                coinCollectAnimation.Open(episode, callUnlockEpisode: false);
            else
                EpisodeLockedReward.Open(episode);
        });
    }
}
