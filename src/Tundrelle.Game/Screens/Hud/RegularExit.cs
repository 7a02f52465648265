using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Screens.Results;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>The windows at the end of a regular level. A feature that changes only one of them derives from this.</summary>
public class RegularExit : ILevelExit
{
    public virtual bool Applies => true;

    public virtual void OpenQuitConfirmation() => StackManager.instance.SpawnUIScreen("QuitConfirm-Level");

    public virtual void OpenWin(LevelData record)
    {
        LevelComplete.levData = record;
        StackManager.instance.SpawnUIScreen("LevelComplete");
        if (UserProfile.CurrentLevel == Analytics.LastTutorialLevel)
            FirebaseController.analytics.EndTutorial();
        FirebaseController.analytics.LogLevelEnd(UserProfile.CurrentLevel);
    }

    public virtual void OpenLoss() => StackManager.instance.SpawnUIScreen("LevelFail");

    public virtual void ReportRescue(bool isTaken)
    {
        if (isTaken)
            FirebaseController.analytics.Rescue_Used(UserProfile.CurrentLevel);
        else
            FirebaseController.analytics.LevelFailed(UserProfile.CurrentLevel);
    }
}
