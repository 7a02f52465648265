using Tundrelle.Engine.Binding;
using Tundrelle.Game.Cloud.Downloads;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Results;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Reviews;

/// <summary>On the result of a won level: shows the rate button and opens the review or the rate prompt. Without a store page it does nothing.</summary>
public sealed class RatePrompts : Component
{
    private const float ReviewDelay = 1.5f;
    private const float ReviewBlock = 3;
    private const float RateDelay = 4;
    private const float RateBlock = 5;

    private const int PopupsCountedFrom = 162;
    private const int ButtonsCountedFrom = 189;
    private const int ThemeButtonLevel = 18;

    /// <summary>On this level only a win at the first attempt shows the button.</summary>
    private const int FirstAttemptLevel = 7;

    /// <summary>The levels with the button until the remote values have been fetched.</summary>
    private const string BuiltInButtonLevels = "11,42,65,85,101,126,152,189,205,225,249,269,281,302,323,341,361,390,409,430,465,481,519,541,568,"
        + "612,636,672,703,757,794,853,908,968,1026,1074,1136,1181,1243,1303,1354,1461,1546,1593,1606,1661,1686,1743,1786,1819,1855,1886,1931,"
        + "1975,2016,2052,2090";

    /// <summary>Takes the place of the share button.</summary>
    public SceneObject? btnRate { get; set; }

    private static RemoteConfig Remote => FirebaseController.remoteConfig;

    /// <summary>Stays true on replays, until the player unlocks another level.</summary>
    private static bool IsReviewDue => UserProfile.lastUnlokedLevel - 1 is var won && (won == Remote.first_review_lv_no || won == Remote.second_review_lv_no);

    /// <summary>The result has noted the win by now.</summary>
    protected override void OnFirstFrame()
    {
        if (UserProfile.instance is not { RateUsURL.Length: > 0 } profile || LevelLauncher.IsAlone || GameMode.withCreator)
            return;
        int level = UserProfile.CurrentLevel;
        if (RateUs_Manage.CanRate && HasButton(profile, level))
        {
            btnRate?.Active = true;
            Object.FindBelow("btn-share")?.Active = false;
        }
        if (NowPlaying.IsTournament)
            return;
        if (IsReviewDue)
            LaunchNativeRate();
        else if (IsRatePromptDue(profile, level))
            Prompt(nameof(RateusScreen), RateDelay, RateBlock);
    }

    private static bool HasButton(UserProfile profile, int level)
    {
        if (level >= NowPlaying.Levels)
            return false;
        if (NowPlaying.IsThemeEpisode)
            return level == ThemeButtonLevel;
        if (NowPlaying.IsTournament)
            return true;
        if (level == FirstAttemptLevel && LevelComplete.levData is { LevelRetry: not 0 })
            return false;
        int furthestBeforeWin = EpisodeScreenManager.EpisodeData._unlockLevel ? level : UserProfile.lastUnlokedLevel;
        return PromptPacing.IsDue(level, Remote.isServiceReady ? Remote.rate_btn_freq_lc : BuiltInButtonLevels, ButtonsCountedFrom)
            || UpdateManager.instance.FindEpisode(profile.GetEpisodeNumberFromLevelNumber(furthestBeforeWin, ""))?.ReviewLevels.Contains(level) == true;
    }

    private static bool IsRatePromptDue(UserProfile profile, int level)
        => !NowPlaying.IsThemeEpisode && RateUs_Manage.CanRate && RateUs_Manage.IsRateUSFlowEnabled() && profile.isInternetAvailable()
            && (Remote.DoAskForRateUsOnInterval == 1 || PromptPacing.IsDue(level, Remote.rate_popup_freq_lc, PopupsCountedFrom));

    /// <summary>The question whether the player likes the game is skipped when a "no" could not be sent anywhere.</summary>
    private void LaunchNativeRate()
    {
        World.Preferences.SetInt(StoredKeys.NativeFlowLaunchedSession, SessionManager.instance.SessionCount);
        if (ReviewFeedback.CanSend)
            Prompt(nameof(ReviewGame), ReviewDelay, ReviewBlock);
        else if (RateUs_Manage.CanRate)
            Prompt(nameof(RateusScreen), ReviewDelay, ReviewBlock);
    }

    private void Prompt([NamesContent(ContentKind.Template, StackManager.Folder)] string window, float delay, float block)
    {
        InputController.instance.DisableInputForDelay(block);
        Later(delay, () =>
        {
            if (StackManager.instance.PeekScreen() == Object)
                StackManager.instance.SpawnUIScreen(window);
        });
    }
}
