using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Board;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Hud.Bosses;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Screens.Results;

/// <summary>The result window of a lost level: the goals as they stood or the boss that is left, and the button for another try.</summary>
public sealed class LevelFail : ResultScreen
{
    public Label? levelTitle { get; set; }

    /// <summary>Holds the goals side by side.</summary>
    public SceneObject? Row { get; set; }

    /// <summary>Holds the row and its caption.</summary>
    public SceneObject? ObjectivesContent { get; set; }

    /// <summary>Shows the boss's health in place of the goals.</summary>
    public SceneObject? BossContent { get; set; }

    /// <summary>The life that the level has cost, flying away.</summary>
    public SceneObject? FlyingHeart { get; set; }

    [Bound]
    public void OnReplayButtonPressed() => Answer(LevelLauncher.IsAlone ? LevelLauncher.PlayAgainAlone : CloseForBoostScreen);

    public override void OnWindowClosed()
    {
        EpisodeData._isFromlevelFailed = UserProfile.CurrentLevel == 1 && NowPlaying.IsRegular;
        base.OnWindowClosed();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        var hud = GamePlayUI.instance;
        NoteFailure(hud.levelType);
        levelTitle?.setTextWithID("txt_levelFailed", new TextFormation("###", UserProfile.CurrentLevel));
        FlyingHeart?.Active = GameProcess.instance?.CostsLife != false;
        hud.gameplayBG?.Stop();
        Object.PlaySound("LevelFailedSound");
        GameUIController.instance.PlayMapMusic();
        if (Boss is { HasHealth: true, IsFighting: true } boss)
            ShowBoss(boss.Health);
        else if (Row is not null)
            hud.ListGoals(Row, stressesOpen: true);
    }

    protected override void OnFirstFrame() => Start(ReportAttempt());

    /// <summary>The board is removed after this window opens, and only then adds the open goals to the record that the cloud gets.</summary>
    private static IEnumerator<Wait> ReportAttempt()
    {
        yield return Wait.Until(static () => GamePlay.instance is null);
        if (!NowPlaying.IsRegular
            || UserProfile.instance is not { } profile || profile.GetLevelData(UserProfile.CurrentLevel, "") is not { } record)
        {
            yield break;
        }
        DataBaseManager.instance.UpdateUserLevelData(record);
        if (profile.GetTotalInAppCount() > 0)
            DataBaseManager.instance.UpdateUserProfileData();
    }

    private void ShowBoss(double health)
    {
        ObjectivesContent?.Active = false;
        BossContent?.Active = true;
        BossContent?.GetBelow<BossHealthBar>(alsoInactive: true)?.Show(health);
    }

    /// <summary>Stores the attempt. It counts as a retry only while the level was never won; that count selects easier variants.</summary>
    private static void NoteFailure(string levelType)
    {
        if (NowPlaying.Record is not { } record)
            return;
        record = record with { LevelType = levelType };
        if (record.LevelScore < 1)
            record = record with { LevelRetry = record.LevelRetry + 1, CoinBalance = UserProfile.CurrencyBalance };
        UserProfile.instance!.UpdateLevelData(record, doSaveXML: true, NowPlaying.SetName);
    }
}
