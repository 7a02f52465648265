using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Events.Slots;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Season.Windows;

/// <summary>The season has ended with a prize.</summary>
public sealed class CandyTournament_winner : SlotWinner
{
    protected override CandyTournamentController Controller => CandyTournamentController.instance;

    protected override void OnFirstFrame()
    {
        FirebaseController.analytics.LogScreenName(ScreenName.ghost_tournament_rewards);
        Controller.isRewardpopupViewed = false;
        base.OnFirstFrame();
    }
}

/// <summary>The season has ended without a prize. Opening it forgets the season.</summary>
public sealed class CandyTournamentClosed : Popup
{
    public Label text_Content { get; set; } = null!;

    [Bound]
    public void OnClosePressed() => Answer(Close, delay: 0.5f);

    protected override void OnFirstFrame()
    {
        FirebaseController.analytics.LogScreenName(ScreenName.ghost_tournament_closed);
        InputController.instance.DisableInputForDelay(1);
        CandyTournamentController.instance.ResetTournamentData();
        text_Content.setTextWithID("txtTournamentOverDesc", new TextFormation("###", SlotTournament.RewardRanks));
    }
}
