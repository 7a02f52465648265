using Tundrelle.Game.Profile.Records;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>Opens the windows through which the player leaves a level.</summary>
public interface ILevelExit
{
    /// <summary>Is this the exit of the running level?</summary>
    bool Applies { get; }

    void OpenQuitConfirmation();

    void OpenWin(LevelData record);

    void OpenLoss();

    /// <summary>Tells analytics the answer to a rescue offer.</summary>
    void ReportRescue(bool isTaken);
}
