using Tundrelle.Engine.Animation;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Intro;

namespace Tundrelle.Game.Screens.Map;

public sealed partial class EpisodeScreenManager
{
    private const float IntroZoom = 0.4f;

    /// <summary>The intro's clouds cover the window in place of the loading screen, and its stars are to land on the map.</summary>
    public static bool IntroAnimationRunning { get => State.IntroAnimationRunning; set => State.IntroAnimationRunning = value; }

    private IEnumerator<Wait> StarAnimationForIntroScreen(stateStarAnim stars)
    {
        int level = UserProfile.CurrentLevel;
        World.Preferences.SetInt(IntroAnimation, 1);
        scroll.ShowLevel(level);
        scroll.SetScale(scroll.episodeScale, IntroZoom);
        World.Tweens.Value(Object, IntroZoom, 1, 2, zoom => scroll.SetScale(scroll.episodeScale, zoom)).Ease(Ease.InOutSine).After(0.5f);
        yield return Start(Entry, stars.starAnimtion(Buttons.ButtonOf(level)!));
        EndIntro();
        if (!EpisodeData._unlockLevel)
            yield break;
        UserProfile.CurrentLevel = LastLevel;
        EpisodeData._callBoostScreen = true;
    }

    private static void EndIntro()
    {
        if (IntroAnimationRunning)
            stateStarAnim.instance?.Object.Destroy();
        IntroAnimationRunning = false;
    }
}
