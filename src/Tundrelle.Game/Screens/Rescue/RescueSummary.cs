using Tundrelle.Engine.Text;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Elements.Shared.Bosses;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Hud.Bosses;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Screens.Rescue;

/// <summary>
/// The title and the upper half of an offer: what a tournament has at stake, the boss's health, the few goals that are left,
/// or else the extra moves.
/// </summary>
public sealed class RescueSummary : Component
{
    /// <summary>Up to this many objectives left, the loss counts as close.</summary>
    private const int FewObjectives = 5;

    public Label? Title { get; set; }

    public PanelHost? Host { get; set; }

    public SceneObject? SoCloseContainer { get; set; }

    public SceneObject? NormalContainer { get; set; }

    public SceneObject? BossContainer { get; set; }

    public SceneObject StakeContainer { get; set; } = null!;

    /// <summary>Holds the goals side by side.</summary>
    public SceneObject? Row { get; set; }

    protected override void OnEnable()
    {
        var hud = GamePlayUI.instance;
        var boss = GamePlay.instance is { } board && BossElement.Of(board) is { HasHealth: true, IsFighting: true } fighting ? fighting : null;
        bool isClose = hud.ObjectivesLeft <= FewObjectives;
        Title?.setTextWithID(isClose ? "txt_soclose" : hud.IsTimed ? "txt_timeup" : "txt_outmoves");
        Host?.Show(boss?.Objective);
        bool showsLevel = !Stake.ShowPanel(StakeContainer);
        BossContainer?.Active = showsLevel && boss is not null;
        SoCloseContainer?.Active = showsLevel && boss is null && isClose;
        NormalContainer?.Active = showsLevel && boss is null && !isClose;
        if (!showsLevel)
            return;
        if (boss is not null)
            BossContainer?.GetBelow<BossHealthBar>(alsoInactive: true)?.Show(boss.Health);
        else if (isClose)
            hud.ListGoals(Row, stressesOpen: true);
    }
}
