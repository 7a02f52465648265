using Tundrelle.Engine.Text;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Events.Leagues.Windows;

/// <summary>Tells a newer player at which level the leagues open.</summary>
public sealed class LeagueUnlockNotification : LeagueWindow
{
    public Label txtUnlockedAt { get; set; } = null!;

    protected override void OnFirstFrame()
    {
        World.Preferences.SetInt(LeaguePopups.NoticeKey, 1);
        txtUnlockedAt.setTextWithID("txtUnlockAt", new TextFormation("###", LeagueManager.FirstLevel));
    }
}
