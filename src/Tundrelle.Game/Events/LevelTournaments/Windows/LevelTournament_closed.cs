using Tundrelle.Engine.Binding;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.LevelTournaments.Windows;

/// <summary>Tells a player on the tournament's map that its time is over. Closing it ends the tournament and leads to the regular map.</summary>
public sealed class LevelTournament_closed : Popup, IWindowClosed
{
    public const string WindowName = "LevelTournament_Closed";

    public SceneObject img_level5 { get; set; } = null!;

    public SceneObject img_Level10 { get; set; } = null!;

    [Bound]
    public void OnClosePressed() => Answer(Close);

    public void OnWindowClosed()
    {
        LevelTournamentManager.instance.EndExpiredTournament();
        EpisodeScreenManager.Resetdata();
        EpisodeScreenManager.ClearPopups();
        EpisodeScreenManager.instance?.RestartEntry();
    }

    protected override void OnFirstFrame()
    {
        img_level5.Active = TournamentManager.instance.GetCurrentLevelTournament() == TournamentTypes.Level_5;
        img_Level10.Active = !img_level5.Active;
        Object.PlaySound("EventClosedSound");
    }
}
