using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Events.Themes;

/// <summary>Tells how the treasure box at the end of the theme's episode opens.</summary>
public sealed class ThemeReward : Component
{
    public Label txtReward { get; set; } = null!;

    protected override void OnFirstFrame()
    {
        if (UserProfile.instance?.GetLevelData(UserProfile.Theme_lastUnlokedLevel, NowPlaying.SetName) is not null)
            txtReward.setTextWithID("txt_treasurebox_locked");
    }
}
