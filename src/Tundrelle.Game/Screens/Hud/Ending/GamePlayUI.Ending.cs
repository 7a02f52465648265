using System.Globalization;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Effects;
using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Screens.Hud.Goals;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>The score display, the end-of-level banners and the hand-off to the result window.</summary>
public sealed partial class GamePlayUI
{
    private const float BannerSeconds = 3;

    /// <summary>Seconds that the board stays behind the result window; longer after a skipped closing sequence.</summary>
    private const float ResetDelay = 0.5f;
    private const float ResetDelaySkipped = 2.5f;

    /// <summary>Seconds until the veil of a result window is dark enough to hide that something disappears behind it.</summary>
    private const float VeilSeconds = 0.25f;

    /// <summary>Seconds after <see cref="BannerSeconds"/> in which a banner fades into the window that follows.</summary>
    private const float FadingSeconds = 0.5f;

    private const float PraiseSeconds = 3;

    private Tween? _scoreRun;

    /// <summary>The score and how far the star bar is filled.</summary>
    public event Action<int, float>? ScoreShown;

    /// <summary>A star was earned; the argument is its number.</summary>
    public event Action<int>? StarShown;

    public Label? txtScore { get => field.Live(); set; }

    public void ShowScore(int score, float filled)
    {
        if (_scoreRun is not { IsAlive: true })
            ShowPaid(score);
        ScoreShown?.Invoke(score, filled);
    }

    public void ShowStar(int number) => StarShown?.Invoke(number);

    /// <summary>Opens the result of a won level and removes the board shortly after.</summary>
    public void OnLevelComplete(LevelData levelData)
    {
        gameplayBG?.Stop();
        Object.PlaySound(GamePlaySounds.levelCompleteEnd);
        GameUIController.instance.PlayMapMusic();
        GiveWay();
        Later(GamePlay.instance?.Outcome.skipedLevelCompleteProcess == true ? ResetDelaySkipped : ResetDelay, ResetLevel);
        LevelScreenEvents.Current.Exit.OpenWin(levelData);
        Later(VeilSeconds, HideTopPanel);
    }

    /// <summary>Opens the result of a lost level.</summary>
    public void OnLevelFail()
    {
        GiveWay();
        Later(0.1f, ShowLevelFailScreen);
    }

    public void ShowLevelFailScreen()
    {
        LevelScreenEvents.Current.Exit.OpenLoss();
        Later(VeilSeconds, ResetLevel);
        Later(VeilSeconds, HideTopPanel);
        InputController.instance.DisableInputForDelay(0.5f);
    }

    /// <summary>Ends the level as lost after the delay.</summary>
    public void OnLevelQuit(float delay) => Later(delay, Lose);

    /// <summary>Destroys the board and its session at once, so that the next level can start.</summary>
    public void ResetLevel()
    {
        CancelCalls(nameof(ResetLevel));
        GamePlayRootPanel?.DestroyNow();
        txtMoves?.Text = "";
    }

    public void CelebrateGoals()
    {
        if (World.IsHeadless)
            return;
        GirlCharacter?.Marvel();
        if (GoalPanel?.Get<ObjectivePanel>() is { IsRunning: true } goals)
            goals.Start(goals.Celebrate());
    }

    /// <summary>Starts the girl's dance, the win music and the praise animation.</summary>
    public void CelebrateWin()
    {
        PlayGirl("Girl_Dance_start");
        PlayWinMusic();
        World.Spawn("mouth watering animation", Object).Destroy(PraiseSeconds);
    }

    /// <summary>Opens the overlay that skips the closing sequence on a tap.</summary>
    public void OfferSkip() => StackManager.instance.SpawnUIScreen("tap_to_skip");

    public void EndSkip()
    {
        if (StackManager.instance.GameWindowStack.LastOrDefault(static window => window.Name == "tap_to_skip") is { } overlay)
            StackManager.instance.Close(overlay);
    }

    public IEnumerator<Wait> ShowVictory()
    {
        if (StackManager.instance.PeekScreen() == Object)
            yield return Start(ShowBanner("Prefabs/UIScreeens/GamePlay-Complete", AnnounceWin));
    }

    public IEnumerator<Wait> ShowFailure()
    {
        BossStage?.Character?.Cheer();
        CatAndPandaCharacter?.PlaySadAnimation();
        GamePlay.instance?.Object.GetOrAdd<Gloom>().Fall();
        string? words = GamePlay.instance?.Outcome.LossText ?? (IsTimed ? "txt_timeup" : null);
        return ShowBanner("Prefabs/UIScreeens/GamePlay-Failed", AnnounceLoss, words);
    }

    private static void Lose() => GameProcess.instance?.Lose();

    private void AnnounceWin()
    {
        Object.PlaySound(GamePlaySounds.congoPopUpIn);
        Object.PlaySound(GamePlaySounds.crowdCheerSound);
    }

    private void AnnounceLoss()
    {
        FadeMusic(QuietVolume, seconds: 0.5f);
        Object.PlaySound(GamePlaySounds.movesOver);
    }

    /// <summary>Hides the controls for the result window and frees the back key for it.</summary>
    private void GiveWay()
    {
        HideControls();
        isPowerInUse = false;
    }

    private void HideTopPanel() => TopPanel?.Active = false;

    /// <param name="announce">Sounds as the banner appears.</param>
    /// <param name="words">Text id that replaces the template's caption.</param>
    private IEnumerator<Wait> ShowBanner(
        [NamesContent(ContentKind.Template)] string template, Action announce, [NamesContent(ContentKind.Text)] string? words = null)
    {
        var banner = World.Spawn(template, GameUIController.instance.UICanvas);
        if (words is not null)
            banner.GetBelow<Label>()?.setTextWithID(words);
        announce();
        yield return Wait.Seconds(BannerSeconds);
        banner.Destroy(FadingSeconds);
    }
}
