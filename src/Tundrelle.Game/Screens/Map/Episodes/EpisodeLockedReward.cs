using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Screens.Map.Episodes;

/// <summary>Shows what a locked chest holds, and which level opens it.</summary>
public sealed class EpisodeLockedReward : MapMessage
{
    /// <summary>0 shows no rewards.</summary>
    public int EpisodeNumber { get; set; }

    public Label message { get; set; } = null!;

    public EpisodeRewardRow rewards { get; set; } = null!;

    protected override void OnFirstFrame()
    {
        if (EpisodeNumber == 0)
            return;
        int lastLevel = Math.Min(EpisodeNumber * UserProfile.EpisodeTotalLevels, UserProfile.TotalLevels);
        message.setTextWithID("txt_treasureLocked", new TextFormation("###", lastLevel));
        rewards.Show(EpisodeNumber);
    }
}
