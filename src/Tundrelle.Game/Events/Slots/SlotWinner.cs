using Tundrelle.Engine.Binding;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Events.Leaderboards;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Slots;

/// <summary>Shows the final rank of a tournament with its prize, and claims it.</summary>
public abstract class SlotWinner : Popup, IPausesLevel
{
    private const float LongestWait = 15;

    public WinnerStage stage { get; set; } = null!;

    public SceneObject loadingBar { get; set; } = null!;

    protected abstract SlotTournament Controller { get; }

    [Bound]
    public void OnClaimPressed() => Answer(OnClaim, delay: 0.5f);

    [Bound]
    public void OnClosePressed() => Answer(Close, delay: 0.5f);

    protected override void OnFirstFrame()
    {
        InputController.instance.DisableInputForDelay(1);
        stage.medal!.Show(Controller.UserRank);
        Controller.FetchPrize(() => stage.Live()?.Show(Controller.UserRank, Controller.TournamentTotalScore, Controller.Prize ?? []));
    }

    private void OnClaim()
    {
        if (!RequireInternet())
            return;
        loadingBar.Active = true;
        Later(LongestWait, FinishLoading);
        Controller.CallClaim(status =>
        {
            if (IsDestroyed)
                return;
            FinishLoading();
            if (status == RequestStatus.Success)
                Close();
            else
                StackManager.instance.ShowConnectionError();
        });
    }

    private void FinishLoading()
    {
        CancelCalls(nameof(FinishLoading));
        loadingBar.Active = false;
    }
}
