using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Events.Leaderboards;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Forms;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Leagues.Windows;

/// <summary>Shows the prize of the final rank. The controller pays it when the server has accepted the claim.</summary>
public sealed class League_WinnerRewards : Form, IWindowClosed
{
    private LeagueController _controller = null!;

    public PrizeBox prize { get; set; } = null!;

    public RankMedal medal { get; set; } = null!;

    public Label text_powerCount { get; set; } = null!;

    public Label text_Content { get; set; } = null!;

    public SceneObject btn_claim { get; set; } = null!;

    protected override float TimeOutSeconds => 10;

    [Bound]
    public void OnClaimButtonPressed() => Answer(() => Submit(done => _controller.CallClaim(status => done(status == RequestStatus.Success)), Close));

    [Bound]
    public void OnOkButtonPressed() => Answer(Close);

    public void OnWindowClosed() => LeaguePopups.DisplayLeagueStatusChangeScreen();

    protected override void OnFailed() => StackManager.instance.ShowConnectionError();

    protected override void OnFirstFrame()
    {
        LeagueManager.instance.DoShowedLeagueWinnerPopup = true;
        _controller = LeagueManager.ControllerOf(LeagueManager.instance.CurrentTournament);
        bool isBlast = _controller.Kind == LeaderBoardTournaments.Blast;
        int rank = _controller.UserRank;
        FirebaseController.analytics.LogScreenName(isBlast ? ScreenName.blast_tournament_rewards : ScreenName.star_tournament_rewards);
        text_powerCount.setTextWithID(isBlast ? "txt_rewardForWinnerPower" : "txt_rewardForWinnerStar", new TextFormation("###", FormattableString.Invariant($"{_controller.TournamentTotalScore:N0}")));
        text_Content.setTextWithID("txt_rewardForWinnerStar1", new TextFormation("###", rank));
        medal.Show(rank);
        prize.Gift_Box.Look = Enum.Parse<GiftLook>(LeaderboardRow.GiftLookOf(rank));
        Start(Present());
    }

    private IEnumerator<Wait> Present()
    {
        bool isAnswered = false;
        _controller.FetchPrize(() => isAnswered = true);
        yield return Wait.Until(() => isAnswered);
        InputController.instance.DisableInputForDelay(PrizeBox.Seconds);
        yield return Start(prize.SetRewards(_controller.Prize ?? []));
        btn_claim.Active = true;
    }
}
