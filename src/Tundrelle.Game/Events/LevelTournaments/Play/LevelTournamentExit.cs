using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Results;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.LevelTournaments.Play;

/// <summary>How a tournament's level ends. Only levels 1 to 9 of ten have a result window; every other win leads straight to the map.</summary>
internal sealed class LevelTournamentExit : ILevelExit
{
    public bool Applies => NowPlaying.IsTournament && Manager.IsTournamentActivated;

    private static LevelTournamentManager Manager => LevelTournamentManager.instance;

    private static LevelTournament Run => Manager.CurrentTournamentDetails!;

    /// <summary>A win is noted when its goals are met: a kill from then on must not count as a level left unfinished.</summary>
    public void NoteStatus(bool isWon)
    {
        if (Applies)
            Manager.SetLevelStatus(UserProfile.CurrentLevel, isWon);
    }

    /// <summary>A loss costs a five-level run all its progress; the map then rolls its path back.</summary>
    public void OnLost()
    {
        if (!Applies || Run.tournamentType != TournamentTypes.Level_5)
            return;
        Manager.DeleteLevelProgress_Tournament();
        EpisodeScreenManager.EpisodeData.ResetEventProgress = UserProfile.CurrentLevel;
    }

    public void OpenQuitConfirmation() => StackManager.instance.SpawnUIScreen(Run.Window("QuitConfirm"));

    public void OpenWin(LevelData record)
    {
        var (level, map) = (UserProfile.CurrentLevel, EpisodeScreenManager.EpisodeData);
        Run.ReportLevelEnd(level);
        if (level < Run.totalLevels)
        {
            UserProfile.Theme_lastUnlokedLevel = level + 1;
            map._unlockLevel = true;
            if (Run.tournamentType == TournamentTypes.Level_10)
            {
                LevelComplete.levData = record;
                StackManager.instance.SpawnUIScreen(Run.Window("LevelComplete"));
                return;
            }
            UserProfile.CurrentLevel = level + 1;
            map._callBoostScreen = true;
        }

        // The board's own routine is still running, and returning to the map removes the board.
        InputController.instance.DisableInputForDelay(1);
        Manager.Later(0, ResultScreen.ReturnToMap);
    }

    public void OpenLoss() => StackManager.instance.SpawnUIScreen(Run.Window("LevelFailed"));

    /// <summary>Analytics counts the rescues of regular and theme levels only.</summary>
    public void ReportRescue(bool isTaken) { }
}
