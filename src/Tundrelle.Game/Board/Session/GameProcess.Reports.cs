using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Board;

public sealed partial class GameProcess
{
    /// <summary>Until this level is unlocked, the first start of each level is reported as a tutorial step.</summary>
    private const int FirstLevelAfterTutorials = 21;

    private void ReportStart()
    {
        FirebaseController.analytics.LogScreenName(NowPlaying.Tournament?.Levels switch
        {
            null => ScreenName.gameplay,
            5 => ScreenName.level_5_gameplay,
            _ => ScreenName.level_10_gameplay,
        });
        // A level can open before analytics does. Its start events are sent only once, so they wait instead of being dropped.
        if (IsRegularLevel)
            FirebaseController.Instance.WhenInitialised(ReportRegularStart);
    }

    private void ReportRegularStart()
    {
        var analytics = FirebaseController.analytics;
        if (_levelNo == 1)
            analytics.BeginTutorial();
        string started = $"TutorialStarted_level_{_levelNo}";
        if (UserProfile.lastUnlokedLevel < FirstLevelAfterTutorials && !World.Preferences.Has(started))
        {
            World.Preferences.SetInt(started, 1);
            analytics.TutorialStart(_levelNo);
        }
        analytics.LogLevelStart(_levelNo);
    }
}
