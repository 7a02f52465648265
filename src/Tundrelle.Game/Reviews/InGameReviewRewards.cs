using Tundrelle.Engine.Binding;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Rewards;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Reviews;

/// <summary>The gift at the start of each of the two review levels. It asks for nothing, and returns until it is claimed.</summary>
public sealed class InGameReviewRewards : Popup, IWindowClosed, IPausesLevel
{
    public const string FirstClaimKey = "isFirstRewardClaimed";
    public const string SecondClaimKey = "isSecondRewardClaimed";

    private const float OpeningDelay = 2;
    private const float TrophyPowersSeconds = 4;
    private const float SpringSeconds = 0.6f;
    private const float SpringGap = 0.15f;
    private const float ShownSeconds = 2.6f;

    private Gift _gift = null!;

    private sealed record Gift(int Level, string ClaimKey, string Items)
    {
        public List<RewardDetails> Rewards => UserProfile.GetRewardsFromString(Items.Split(',', StringSplitOptions.TrimEntries));

        public bool IsDue => Level == UserProfile.lastUnlokedLevel && !World.Current.Preferences.Has(ClaimKey) && Rewards.Count > 0;
    }

    public GiftBox Box { get; set; } = null!;

    /// <summary>The row in which the rewards land.</summary>
    public SceneObject Row { get; set; } = null!;

    /// <summary>The words that make room for the rewards.</summary>
    public SceneObject Words { get; set; } = null!;

    public SceneObject btnClaim { get; set; } = null!;

    private static RemoteConfig Remote => FirebaseController.remoteConfig;

    private static Gift[] Gifts =>
    [
        new(Remote.first_review_lv_no, FirstClaimKey, Remote.first_review_reward),
        new(Remote.second_review_lv_no, SecondClaimKey, Remote.second_review_reward),
    ];

    private static Gift? Due => Array.Find(Gifts, static gift => gift.IsDue);

    /// <summary>Runs on the level's session from the end of the objective popup.</summary>
    public static IEnumerator<Wait> StartInGameRewards(GameProcess session)
    {
        if (LevelLauncher.IsAlone || GameMode.withCreator || !NowPlaying.IsRegular || Due is null)
            yield break;
        yield return Wait.Seconds(OpeningDelay + (session.TrophyPowerDetails.Count > 0 ? TrophyPowersSeconds : 0));
        yield return Wait.Until(IsItsTurn);
        if (Due is null || UserProfile.instance?.isInternetAvailable() != true)
            yield break;
        InputController.instance.EnableInput();
        var window = Open(nameof(InGameReviewRewards));
        yield return Wait.Until(() => window.Live() is null);
    }

    /// <summary>A lesson waits for the gift, with the input gate closed; one that begins with a story pauses the level, too.</summary>
    private static bool IsItsTurn() => GamePlay.instance?.Lesson is not { } lesson
        ? PlayersTurn.IsNow
        : PlayersTurn.IsNowDespite(Hindrance.Help | Hindrance.InputGate | Hindrance.Move | Hindrance.Pause) && PlayState.PausedBy.All(owner => owner == lesson);

    [Bound]
    public void OnClaimPressed() => Answer(() => Start(Claim()));

    public void OnWindowClosed()
    {
        GamePlayUI.instance.PowerPanelBottom?.SetPowerCounts();
        GamePlayUI.instance.ShowPowerPanel();
    }

    protected override void OnFirstFrame()
    {
        _gift = Due ?? Gifts[0];
        Only<GamePlayUI>.Instance?.HidePowerPanel();
        Box.Shake();
        Object.PlaySound("BoxVibrateSound");
    }

    private IEnumerator<Wait> Claim()
    {
        var rewards = _gift.Rewards;
        UserProfile.instance?.GrantOnce(_gift.ClaimKey, rewards);
        btnClaim.Active = Words.Active = false;
        Box.Open();
        Object.PlaySound("boxAnimSound");
        yield return Wait.Seconds(GiftBox.BurstSeconds);
        Object.PlaySound("rewardSound");
        Object.GetAllBelow<Hostess>().FirstOrDefault()?.Cheer();
        foreach (var (index, icon) in RewardIcon.Fill(Row, rewards).Index())
            icon.Object.SpringFrom(Box.Mouth, SpringSeconds, index * SpringGap);
        yield return Wait.Seconds(ShownSeconds);
        Close();
    }
}
