using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Leagues.Windows;

/// <summary>Explains the leagues. At the player's first entry phase it is the introduction, and leads on to the entry window.</summary>
public sealed class League_Intro : LeagueWindow, IWindowClosed
{
    private bool _doCallOtherPopup;

    public SceneObject timerContainer { get; set; } = null!;

    /// <summary>It opens without the countdown.</summary>
    public bool isIntroPopup { get; set; }

    public void OnWindowClosed()
    {
        if (_doCallOtherPopup)
            LeaguePopups.DisplayEntryScreen();
    }

    protected override void OnFirstFrame()
    {
        FirebaseController.analytics.LogScreenName(ScreenName.league_info);
        _doCallOtherPopup = Manager.DoEntryCountStarted && !World.Preferences.Has(LeaguePopups.IntroKey);
        World.Preferences.SetInt(LeaguePopups.IntroKey, 1);
        timerContainer.Active = !isIntroPopup && !_doCallOtherPopup;
    }
}
