using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Events.Leaderboards;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Leagues.Displays;

/// <summary>The map's button of a league tournament. It shows the progress to the entry score, and then the player's league and rank.</summary>
public sealed class LeagueButton : Component
{
    private const float RefreshSeconds = 0.5f;

    public Label progress { get; set; } = null!;

    public ChangeLeagueIcon league { get; set; } = null!;

    /// <summary>Shown until the button is first pressed in a run.</summary>
    public SceneObject badge { get; set; } = null!;

    private static LeagueManager Manager => LeagueManager.instance;

    internal static string NameOf(LeaderBoardTournaments kind) => kind == LeaderBoardTournaments.Blast ? "btn_tournament" : "btn_startournament";

    internal static string TemplateOf(LeaderBoardTournaments kind) => $"Parts/Leagues/{kind}Button";

    internal static bool IsShown(LeaderBoardTournaments kind)
        => Manager.CurrentTournament == kind && (!Manager.EntryCountdown.IsOver || Manager.Running is { isTournamentStarted: true });

    [Bound]
    public void OnTournamentPressed() => GameUIController.instance.AnswerTap(this, () =>
    {
        World.Preferences.SetInt(LeagueManager.ButtonPressedKey, 1);
        if (!DataBaseManager.instance.IsOnline)
            StackManager.instance.ShowConnectionError();
        else if (Manager.DoEntryCountStarted)
            LeaguePopups.DisplayEntryScreen();
        else if (Manager.Running is not null)
            StackManager.instance.SpawnUIScreen(LeaguePopups.Leaderboard);
    });

    protected override void OnEnable() => Start(Refresh());

    private IEnumerator<Wait> Refresh()
    {
        while (true)
        {
            var (have, goal) = Manager.EntryProgress;
            var joined = Manager.Running is { isTournamentStarted: true } running ? running : null;
            progress.Text = joined is null ? $"{have}/{goal}" : Ranks.Text(joined.UserRank);
            league.Object.Active = joined is not null;
            league.changeLeagueImage();
            badge.Active = !World.Preferences.Has(LeagueManager.ButtonPressedKey);
            yield return Wait.Seconds(RefreshSeconds);
        }
    }
}
