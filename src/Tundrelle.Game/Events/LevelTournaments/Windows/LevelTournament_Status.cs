using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Events.LevelTournaments.Windows;

/// <summary>Announces a run and leads into it, or only shows what it pays.</summary>
public sealed class LevelTournament_Status : RewardsWindow
{
    public bool IsRewardsDisplayPopup { get; set; }

    [Bound]
    public void OnOkPressed() => Answer(IsRewardsDisplayPopup ? Close : StartTournament);

    protected override void OnFirstFrame()
    {
        Manager.MarkAnnounced();
        ShowRewards(Rewards);
        if (IsRewardsDisplayPopup)
            return;
        Object.PlaySound("EventStartSound");
        Manager.CurrentTournamentDetails?.ReportStartPopup();
        CloseWhen(static () => LevelTournamentTimer.instance.Left == TimeSpan.Zero);
    }

    private void StartTournament()
    {
        Close();
        Manager.StartTournamentLevels();
    }
}
