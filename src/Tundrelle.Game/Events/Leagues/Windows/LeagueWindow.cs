using Tundrelle.Engine.Binding;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Leagues.Windows;

/// <summary>A popup of the leagues.</summary>
public abstract class LeagueWindow : Popup
{
    /// <summary>Seconds of closed input, because most of these windows open unasked.</summary>
    private const float OpeningPause = 1;

    protected static LeagueManager Manager => LeagueManager.instance;

    protected static bool IsBlast => Manager.CurrentTournament == LeaderBoardTournaments.Blast;

    [Bound]
    public void OnOkButtonPressed() => Answer(Close);

    protected override void OnCreate() => InputController.instance.DisableInputForDelay(OpeningPause);

    /// <summary>Reports the screen name of the running kind.</summary>
    protected static void Report(ScreenName blast, ScreenName star) => FirebaseController.analytics.LogScreenName(IsBlast ? blast : star);
}
