using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Screens.Map.Episodes;

/// <summary>Shows what a locked chest holds, and what opens it.</summary>
public sealed class EpisodeLockedReward : MapMessage
{
    private const string WindowName = "TreasureBox_Locked";

    /// <summary>0 shows no rewards.</summary>
    public int EpisodeNumber { get; set; }

    /// <summary>Names the level that opens the chest of a regular episode.</summary>
    public Label message { get; set; } = null!;

    /// <summary>Takes the place of the message for the theme's chest.</summary>
    public SceneObject themeContent { get; set; } = null!;

    public EpisodeRewardRow rewards { get; set; } = null!;

    /// <summary>The rewards of the theme's chest; null for a regular episode's.</summary>
    private IReadOnlyList<RewardDetails>? ThemeRewards { get; set; }

    public static void Open(int episode) => Open(WindowName)!.Get<EpisodeLockedReward>()!.EpisodeNumber = episode;

    public static void Open(IReadOnlyList<RewardDetails> themeRewards) => Open(WindowName)!.Get<EpisodeLockedReward>()!.ThemeRewards = themeRewards;

    protected override void OnFirstFrame()
    {
        if (ThemeRewards is not null)
        {
            (message.Object.Active, themeContent.Active) = (false, true);
            rewards.Show(ThemeRewards);
            return;
        }
        if (EpisodeNumber == 0)
            return;
        int lastLevel = Math.Min(EpisodeNumber * UserProfile.EpisodeTotalLevels, UserProfile.TotalLevels);
        message.setTextWithID("txt_treasureLocked", new TextFormation("###", lastLevel));
        rewards.Show(EpisodeNumber);
    }
}
