using Tundrelle.Engine.Binding;
using Tundrelle.Game.Events.Leagues.Windows;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Season.Windows;

/// <summary>Announces a joined season. A player without a name is asked for one next.</summary>
public sealed class CandyTournamentStartScreen : Popup
{
    private const float SoundDelay = 0.75f;

    [Bound]
    public void OnClosePressed() => Answer(Close, delay: 0);

    [Bound]
    public void OnPlayPressed() => Answer(() =>
    {
        UserProfile.CurrentLevel = UserProfile.lastUnlokedLevel;
        EpisodeScreenManager.QueueBoostScreen();
        Close();
    }, delay: 0);

    protected override void OnFirstFrame()
    {
        FirebaseController.analytics.LogScreenName(ScreenName.ghost_tournament_start);
        CandyTournamentController.instance.doShowStartScreen = false;
        InputController.instance.DisableInputForDelay(1);
        Later(SoundDelay, () => Object.PlaySound("seasonFanfare"));
        if (!StarTournamentSetName.HasName)
            EpisodeScreenManager.AddDetailsInPopupList(PopupQueue.Window("UserAvatarSelection", PopupPriority.RuntimeCondition));
    }
}
