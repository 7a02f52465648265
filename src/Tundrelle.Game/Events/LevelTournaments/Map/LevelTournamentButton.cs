using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.LevelTournaments.Map;

/// <summary>The tournament's button on the map. While a repeat is awaited, it is grey and counts down to it.</summary>
public sealed class LevelTournamentButton : TimerLabel
{
    public int Levels { get; set; }

    public Image Emblem { get; set; } = null!;

    public SceneObject Rays { get; set; } = null!;

    public SceneObject Badge { get; set; } = null!;

    protected override TimeSpan Left => TournamentManager.TimeToRepeat is { Ticks: > 0 } wait ? wait : LevelTournamentTimer.instance.Left;

    private static LevelTournamentManager Manager => LevelTournamentManager.instance;

    [Bound]
    public void OnLevelTournamentPressed() => EpisodeScreen.instance!.Answer(OnLevelTournament);

    protected override void Show(TimeSpan left)
    {
        base.Show(left);
        Emblem.Greyness = Manager.IsRepeatAwaited ? 1 : 0;
        Rays.Active = !Manager.IsRepeatAwaited;
        Badge.Active = World.Preferences.GetInt(LevelTournamentManager.BadgeKey(Levels)) == 0 && !Manager.IsRepeatAwaited;
    }

    private void OnLevelTournament()
    {
        World.Preferences.SetInt(LevelTournamentManager.BadgeKey(Levels), 1);
        if (TournamentManager.TimeToRepeat.TotalSeconds > 1)
        {
            StackManager.instance.SpawnUIScreen(Manager.CurrentTournamentDetails!.Window("Rematch"));
            return;
        }
        if (Manager.IsRepeatAwaited)
            Manager.StartLevelTournament_Repeat(isAnnounced: true);
        else
            DataBaseManager.instance.UpdateLevelTournamenrtButtonClick(Manager.EventId);
        Manager.StartTournamentLevels();
    }
}
