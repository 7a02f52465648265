using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Map;

public sealed partial class EpisodeScreen
{
    private const float PagingSeconds = 0.7f;
    private const float JumpCoverSeconds = 2;

    public Label title { get; set; } = null!;

    public SceneObject PreviousButtonPress { get; set; } = null!;

    private static int LastEpisode => UserProfile.instance?.InGameEpisodes ?? 1;

    [Bound]
    public void OnNextbuttonPressed() => Answer(() => onPagingButton(scroll.EpisodeInView + 1));

    [Bound]
    public void OnPreviousbuttonPressed() => Answer(() => onPagingButton(scroll.EpisodeInView - 1));

    [Bound]
    public void OnMapListButtonPressed() => Answer(static () => StackManager.instance.SpawnUIScreen("MapProgress"));

    /// <summary>A click on the frame's stationary copy.</summary>
    [Bound]
    public void OnUserProfileFrameClick() => scroll.OnUserProfileFrameClick();

    /// <summary>Glides to the start of an episode; beyond the last one, to the end of the map, where "ComingSoon" opens.</summary>
    public void onPagingButton(int EpisodeNumber)
    {
        int level = Math.Clamp(FirstLevelOf(EpisodeNumber), 1, UserProfile.TotalLevels);
        if (scroll.isEpisodeContentThisLevel(level))
            scroll.ShowLevel(level, PagingSeconds);
        else
            scroll.JumpToLevel(level);
        if (EpisodeNumber > LastEpisode)
            StackManager.instance.SpawnUIScreen("ComingSoon");
    }

    /// <summary>Shows the title of the page beyond the last episode, or again that of the episode in view.</summary>
    public void PagingForComingSoon(bool isOpen) => ShowEpisode(isOpen ? LastEpisode + 1 : scroll.EpisodeInView);

    /// <summary>Jumps to the start of an episode behind the loading screen.</summary>
    public void UpdateMapPosition(int EpisodeNumber) => scroll.JumpToLevel(FirstLevelOf(EpisodeNumber), JumpCoverSeconds);

    private static int FirstLevelOf(int episode) => (episode - 1) * UserProfile.EpisodeTotalLevels + 1;

    private void OnLocaleChanged(Locale locale)
    {
        ShowEpisode(scroll.EpisodeInView);
        Manager.ShowSpecialTitle();
    }

    private void ShowEpisode(int episode)
    {
        title.Text = episode > LastEpisode ? LocaleManager.instance.GetTextFromID("txt_comingsoon_title") : EpisodeNames.Of(episode);
        PreviousButtonPress.Active = episode > 1;
    }
}
