using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Rewards;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Leagues.Windows;

/// <summary>Shows the league that a claimed run has led to, or welcomes the player to the first one. The claim has made the move already.</summary>
public sealed class League_ChangeStatus : LeagueWindow, IWindowClosed
{
    private const float RevealDelay = 0.5f;

    private bool _isWelcome;

    public Image img_league { get; set; } = null!;

    /// <summary>The rays and confetti of a promotion.</summary>
    public SceneObject fireWorks { get; set; } = null!;

    public Label txt_title { get; set; } = null!;

    public Label txt_msg { get; set; } = null!;

    public Label txt_league { get; set; } = null!;

    [Bound]
    public void OnInfoButtonPressed() => Answer(static () => LeaguePopups.DisplayLeagueInfoPopup(hidesTimer: true));

    public void OnWindowClosed()
    {
        if (Manager.doShowLeaderboardScreen)
            LeaguePopups.QueueLeaderboard();
        else if (_isWelcome && !IsBlast && !StarTournamentSetName.HasName)
            LeaguePopups.QueueNameEntry();
    }

    protected override void OnFirstFrame()
    {
        var league = Manager.CurrentLeagueType;
        img_league.PictureName = league.Picture();
        txt_league.setTextWithID(league.NameId());
        // The result of a run shows the league too, and takes the place of a welcome that is still due.
        _isWelcome = Manager.UnseenMove is null && World.Preferences.GetInt(LeaguePopups.WelcomeKey) == 1;
        World.Preferences.SetInt(LeaguePopups.WelcomeKey, 2);
        if (_isWelcome)
        {
            ShowPromotion(league);
            return;
        }
        var (from, steps) = Manager.UnseenMove ?? (league, 0);
        Manager.MarkMoveSeen();
        if (league > from)
            ShowPromotion(league);
        else if (league < from)
            Show("txt_sory", "txt_leagueDown", "leagueDown", ScreenName.league_downgrade);
        else
            Show("txt_welldone", "txt_Sameleague", "StarHit", steps == 0 ? ScreenName.league_samestatus : null);
        if (league != from)
            Manager.GetLeaderBoardTournamentDetails();
    }

    private void ShowPromotion(LeagueType league)
    {
        Show("txt_congratulations", "txt_leagueUp", "fireWorks", ScreenName.league_upgrade);
        txt_msg.setTextWithID("txt_leagueUp", new TextFormation("###", LocaleManager.instance.GetTextFromID(league.NameId())));
        Object.PlaySound("leagueFanfare");
        Later(RevealDelay, () =>
        {
            fireWorks.Active = true;
            Object.GetBelow<Hostess>()?.Cheer();
        });
    }

    private void Show(
        [NamesContent(ContentKind.Text)] string title, [NamesContent(ContentKind.Text)] string message, [NamesContent(ContentKind.Sound)] string sound, ScreenName? name)
    {
        txt_title.setTextWithID(title);
        txt_msg.setTextWithID(message);
        if (name is { } screen)
            FirebaseController.analytics.LogScreenName(screen);
        Later(RevealDelay, () =>
        {
            img_league.Object.RestartTween("reveal");
            Object.PlaySound(sound);
        });
    }
}
