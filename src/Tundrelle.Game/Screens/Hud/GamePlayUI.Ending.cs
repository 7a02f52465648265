using System.Globalization;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Board;
using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>What the HUD shows of the score and of the level's end, and the way from there to the result.</summary>
public sealed partial class GamePlayUI
{
    private const float BannerSeconds = 3;

    /// <summary>Behind the result's window the board stays for a moment, longer when the end of its show was skipped.</summary>
    private const float ResetDelay = 0.5f;
    private const float ResetDelaySkipped = 2.5f;

    private const int RescueMoves = 5;
    private const float PraiseSeconds = 3;

    /// <summary>The score and how far the star bar is filled.</summary>
    public event Action<int, float>? ScoreShown;

    /// <summary>A star was earned: its number.</summary>
    public event Action<int>? StarShown;

    /// <summary>The offer of more moves was answered; there is one answer to an offer.</summary>
    public bool isRescueDone { get; set; }

    public Label? txtScore { get => field.Live(); set; }

    public void ShowScore(int score, float filled)
    {
        txtScore?.Text = score.ToString("N0", CultureInfo.InvariantCulture);
        ScoreShown?.Invoke(score, filled);
    }

    public void ShowStar(int number) => StarShown?.Invoke(number);

    /// <summary>The level is won: its result opens, and the board is cleared away behind it.</summary>
    public void OnLevelComplete(LevelData levelData)
    {
        gameplayBG?.Stop();
        Object.PlaySound(GamePlaySounds.levelCompleteEnd);
        GiveWay();
        Later(GamePlay.instance?.Outcome.skipedLevelCompleteProcess == true ? ResetDelaySkipped : ResetDelay, ResetLevel);
        LevelScreenEvents.Current.Exit.OpenWin(levelData);
    }

    /// <summary>The level is lost for good.</summary>
    public void OnLevelFail()
    {
        GiveWay();
        Later(0.1f, ShowLevelFailScreen);
    }

    public void ShowLevelFailScreen()
    {
        LevelScreenEvents.Current.Exit.OpenLoss();
        ResetLevel();
        InputController.instance.DisableInputForDelay(0.5f);
    }

    /// <summary>The player leaves the level.</summary>
    public void OnLevelQuit(float delay) => Later(delay, Lose);

    /// <summary>The game has no rescue offer yet.</summary>
    public bool OpenRescueScreen() => false;

    /// <summary>The answer to the offer of more moves; only the first one counts.</summary>
    /// <param name="rescueStatus">The player takes them.</param>
    /// <param name="isFromSpin">They were given already.</param>
    public void OnGameRescueFinished(bool rescueStatus, bool isFromSpin)
    {
        if (isRescueDone)
            return;
        isRescueDone = true;
        LevelScreenEvents.Current.OnRescueAnswered(rescueStatus);
        LevelScreenEvents.Current.Exit.ReportRescue(rescueStatus);
        if (!rescueStatus)
        {
            Later(0.4f, Lose);
            return;
        }
        ShowSettingPanel();
        if (!isFromSpin)
            IncreaseMoves(RescueMoves);
        GamePlay.instance?.Work.isAutoMatchOn = false;
    }

    /// <summary>Takes the board and all that belongs to the level's play from the screen, at once: the next level may follow.</summary>
    public void ResetLevel()
    {
        CancelCalls(nameof(ResetLevel));
        GamePlayRootPanel?.DestroyNow();
        txtMoves?.Text = "";
    }

    /// <summary>The board is won: the characters and the music say so.</summary>
    public void CelebrateWin()
    {
        PlayGirl("Girl_Dance_start");
        PlayMusic(GamePlaySounds.levelCompleteLoop);
        World.Spawn("mouth watering animation", Object).Destroy(PraiseSeconds);
    }

    /// <summary>Lets a tap end the closing show.</summary>
    public void OfferSkip() => StackManager.instance.SpawnUIScreen("tap_to_skip");

    public void EndSkip()
    {
        if (StackManager.instance.PeekScreenName() == "tap_to_skip")
            StackManager.instance.OnBackButtonPressed(true);
    }

    public IEnumerator<Wait> ShowVictory()
    {
        if (StackManager.instance.PeekScreen() == Object)
            yield return Start(ShowBanner("Prefabs/UIScreeens/GamePlay-Complete"));
    }

    public IEnumerator<Wait> ShowFailure() => ShowBanner("Prefabs/UIScreeens/GamePlay-Failed", IsTimed ? "txt_timeup" : null);

    private static void Lose() => GameProcess.instance?.Lose();

    /// <summary>Hides the HUD for the result window and frees the back key for it.</summary>
    private void GiveWay()
    {
        HideSettingPanel();
        TopPanel?.Active = false;
        isPowerInUse = false;
    }

    /// <param name="words">Others than the template's own.</param>
    private IEnumerator<Wait> ShowBanner(
        [NamesContent(ContentKind.Template)] string template, [NamesContent(ContentKind.Text)] string? words = null)
    {
        var banner = World.Spawn(template, GameUIController.instance.UICanvas);
        if (words is not null)
            banner.GetBelow<Label>()?.setTextWithID(words);
        GameUIController.instance.PlayPopupSound();
        yield return Wait.Seconds(BannerSeconds);
        banner.Destroy();
    }
}
