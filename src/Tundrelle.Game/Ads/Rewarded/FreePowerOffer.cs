using Tundrelle.Engine.Binding;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Boosters;
using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud.Powers;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Ads.Rewarded;

/// <summary>
/// Puts a video icon on the empty power buttons of a player who keeps losing the newest level and is short of coins and powers.
/// The first time, a help panel explains it.
/// </summary>
public sealed class FreePowerOffer : LevelOffer
{
    private const string HelpShownKey = "VideoPowerHelpShown";
    private const float TrailSeconds = 0.3f;

    /// <summary>Seconds from the help's end until the icons show on the bar.</summary>
    private const float IconsSeconds = 1;

    public SceneObject Help { get; set; } = null!;

    /// <summary>The help's button, from which the icons fly to the bar.</summary>
    public SceneObject GreatButton { get; set; } = null!;

    private static List<PowerButton> EmptyPowers => VideoPowers.OnBar.FindAll(static button => button.Count < 1);

    [Bound]
    public void OnWatchVideoGreatButtonPressed() => GameUIController.instance.AnswerTap(this, () =>
    {
        ShowHelp(false);
        InputController.instance.DisableInputForDelay(IconsSeconds);
        if (GamePlay.instance is { } board)
            new GiftEffects(board).DimFor(IconsSeconds);
        foreach (var button in EmptyPowers)
        {
            var trail = World.Spawn("GamePlay/video-animation-trail", Object);
            trail.Position = GreatButton.Position;
            trail.Destroy(IconsSeconds);
            trail.ArcTo(button.Object.Position, TrailSeconds);
        }
        Later(IconsSeconds, ShowIcons);
    });

    protected override void OnEnable() => LevelEvents.Current.Opened += EnableVideoButtonOnPowers;

    protected override void OnDisable()
    {
        LevelEvents.Current.Opened -= EnableVideoButtonOnPowers;
        CancelCalls();
        if (Help.Active)
            ShowHelp(false);
    }

    private static bool CheckForWatchVideoPopup()
    {
        var remote = FirebaseController.remoteConfig;
        var record = NowPlaying.Record;
        return UserProfile.CurrencyBalance <= remote.watchvideo_gameplay_min_coins
            && VideoPowers.OnBar.Sum(static button => (long)button.Count) <= remote.watchvideo_gameplay_min_powercount
            && (record is { LevelScore: 0 } ? record.LevelRetry : 0) >= remote.watchvideo_gameplay_retry
            && EmptyPowers.Count > 0;
    }

    private static void ShowIcons() => EmptyPowers.ForEach(static button => button.Show(offersVideo: true));

    private void EnableVideoButtonOnPowers(GamePlay board)
    {
        if (board.helpLevel || UserProfile.CurrentLevel != UserProfile.lastUnlokedLevel
            || !RewardedVideo.IsAvailable(AdPlacement.FreePower) || !CheckForWatchVideoPopup())
        {
            return;
        }
        if (World.Preferences.GetInt(HelpShownKey) != 0)
            ShowIcons();
        else
            Start(Explain());
    }

    private IEnumerator<Wait> Explain()
    {
        yield return Wait.Until(static () => PlayersTurn.IsNow);
        World.Preferences.SetInt(HelpShownKey, 1);
        FirebaseController.analytics.Watch_video_popup_display(UserProfile.CurrentLevel);
        GameUIController.instance.PlayPopupSound();
        ShowHelp(true);
    }

    private void ShowHelp(bool isShown)
    {
        Help.Active = isShown;
        PlayState.SetHelp(this, isShown);
        PlayState.SetPaused(this, isShown);
    }
}
