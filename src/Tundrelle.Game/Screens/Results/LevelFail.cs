using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Results;

/// <summary>The result window of a lost level: the goals as they stood, and the retry button.</summary>
public sealed class LevelFail : Component, INavigationController
{
    public Label? levelTitle { get => field.Live(); set; }

    /// <summary>Holds the goals side by side.</summary>
    public SceneObject? Row { get => field.Live(); set; }

    [Bound]
    public void OnReplayButtonPressed()
        => GameUIController.instance.AnswerTap(this, LevelLauncher.PlayAgainAlone);

    public bool OnBackButton()
    {
        LevelLauncher.PlayAgainAlone();
        return false;
    }

    protected override void OnEnable()
    {
        NoteFailure();
        levelTitle?.setTextWithID("txt_levelFailed", new TextFormation("###", UserProfile.CurrentLevel));
        GamePlayUI.instance.gameplayBG?.Stop();
        Object.PlaySound("LevelFailedSound");
        GameUIController.instance.EnableBGSoundForUI();
        GamePlayUI.instance.ListGoals(Row);
    }

    /// <summary>Counts the failure if the level was never won; the count selects easier variants.</summary>
    private static void NoteFailure()
    {
        int level = UserProfile.CurrentLevel;
        if (UserProfile.instance?.GetLevelData(level, "") is not { LevelScore: 0 } record)
            return;
        var failed = record with { LevelRetry = record.LevelRetry + 1 };
        UserProfile.instance.UpdateLevelData(failed, doSaveXML: true, "");
        DataBaseManager.instance.UpdateUserLevelData(failed);
        if (UserProfile.instance.GetTotalInAppCount() > 0)
            DataBaseManager.instance.UpdateUserProfileData();
    }
}
