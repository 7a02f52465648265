using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Trophies;

/// <summary>The map's side button of the trophy tournament. It wears a badge until it is first pressed.</summary>
public sealed class TrophyButton : Component
{
    [Bound]
    public void OnTrophyTournamentPressed()
    {
        if (Trophy_Timer.instance.TrophyTime > 0)
            GameUIController.instance.AnswerTap(this, OpenScreen, 0);
    }

    protected override void OnEnable() => ShowBadge();

    private void OpenScreen()
    {
        World.Preferences.SetInt(TrophyTournamentManager.BadgeKey, 1);
        ShowBadge();
        StackManager.instance.SpawnUIScreen(TrophyTournamentScreen.WindowName)?.Get<TrophyTournamentScreen>()!.MainButton.setTextWithID("txtContinue");
    }

    private void ShowBadge() => Object.FindBelow("badge")!.Active = World.Preferences.GetInt(TrophyTournamentManager.BadgeKey) == 0;
}
