using Tundrelle.Engine.Binding;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Season;

/// <summary>The map's button of the season tournament.</summary>
public sealed class SeasonButton : Component
{
    internal const string Template = "Parts/Season/Button";

    private const string PressedKey = "badge_ghost";

    /// <summary>Shown until the button is first pressed.</summary>
    public SceneObject badge { get; set; } = null!;

    [Bound]
    public void OnCandyTournamentPressed() => GameUIController.instance.AnswerTap(this, () =>
    {
        World.Preferences.SetInt(PressedKey, 1);
        badge.Active = false;
        if (DataBaseManager.instance.IsOnline)
            StackManager.instance.SpawnUIScreen(SeasonPopups.Leaderboard);
        else
            StackManager.instance.ShowConnectionError();
    });

    protected override void OnEnable() => badge.Active = !World.Preferences.Has(PressedKey);
}
