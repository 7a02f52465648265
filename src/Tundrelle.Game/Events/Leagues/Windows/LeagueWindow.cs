using Tundrelle.Engine.Binding;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Leagues.Windows;

/// <summary>A popup of the leagues.</summary>
public abstract class LeagueWindow : Popup
{
    protected static LeagueManager Manager => LeagueManager.instance;

    protected static bool IsBlast => Manager.CurrentTournament == LeaderBoardTournaments.Blast;

    [Bound]
    public void OnOkButtonPressed() => Answer(Close);

    /// <summary>Reports the screen name of the running kind.</summary>
    protected static void Report(ScreenName blast, ScreenName star) => FirebaseController.analytics.LogScreenName(IsBlast ? blast : star);
}
