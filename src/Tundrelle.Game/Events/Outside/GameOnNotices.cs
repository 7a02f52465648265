using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Events.Leaderboards;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Outside;

/// <summary>Explains the outside tournament.</summary>
public sealed class GameOnInfoScreen : Popup
{
    [Bound]
    public void OnClosePressed() => Answer(Close, delay: 0.3f);
}

/// <summary>The outside tournament has ended without a prize for the player.</summary>
public sealed class GameOnTournamentClosed : Popup
{
    public Label text_Content { get; set; } = null!;

    [Bound]
    public void OnClosePressed() => Answer(Close, delay: 0.5f);

    protected override void OnEnable() => FirebaseController.analytics.LogScreenName(ScreenName.ghost_tournament_closed);

    protected override void OnFirstFrame()
    {
        GameOnController.Instance.doShowCloseScreen = false;
        InputController.instance.DisableInputForDelay(1);
        text_Content.setTextWithID("txtTournamentOverDesc", new TextFormation("###", Ranks.LastWithPrize));
    }
}

/// <summary>Lists the prizes that wait for the player at the service.</summary>
public sealed class GameOnClaimPrizes : Popup
{
    public Label titles { get; set; } = null!;

    [Bound]
    public void OnClosePressed() => Answer(Close);

    protected override void OnFirstFrame()
        => titles.Text = Label.Literal(string.Join('\n', GameOnController.Instance.awardedPricesList.Select(static prize => prize.prizeTitle)));
}
