using Tundrelle.Engine.Text;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Elements.Shared.Bosses;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Hud.Bosses;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Layout;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Rescue;

/// <summary>
/// The title and the upper half of an offer: what is at stake in a tournament, the boss's health, the few goals that are left,
/// or else the extra moves. Then the goals on the wall above stay bright, and the girl makes room for them.
/// </summary>
public sealed class RescueSummary : OrientationLayout, IEveryTick
{
    /// <summary>Up to this many objectives left, the loss counts as close.</summary>
    private const int FewObjectives = 5;

    /// <summary>The girl's size where she would hide the goals on the wall.</summary>
    private const float BelowWall = 0.72f;

    private readonly List<OwnOrder> _bright = [];
    private Vector3? _girlScale;

    public Label? Title { get; set; }

    public PanelHost? Host { get; set; }

    public SceneObject? SoCloseContainer { get; set; }

    public SceneObject? NormalContainer { get; set; }

    public SceneObject? BossContainer { get; set; }

    public SceneObject StakeContainer { get; set; } = null!;

    /// <summary>Holds the goals side by side.</summary>
    public SceneObject? Row { get; set; }

    /// <summary>Wide, she stands beside the wall.</summary>
    public override void Apply()
    {
        if (Host?.Girl is not { } girl)
            return;
        _girlScale ??= girl.LocalScale;
        girl.LocalScale = _girlScale.Value * (_bright.Count > 0 && !World.View.IsLandscape ? BelowWall : 1);
    }

    /// <summary>A window that opens over this one darkens the goals, too.</summary>
    public void Tick()
    {
        bool isOnTop = StackManager.instance.PeekScreen() == Object;
        foreach (var order in _bright)
            order.Enabled = isOnTop;
    }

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
        if (boss is null && !(showsLevel && isClose))
            BrightenGoals(hud);
        base.OnEnable();
        if (!showsLevel)
            return;
        if (boss is not null)
            BossContainer?.GetBelow<BossHealthBar>(alsoInactive: true)?.Show(boss.Health);
        else if (isClose)
            hud.ListGoals(Row, stressesOpen: true);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        foreach (var order in _bright)
            order.Live()?.Destroy();
        _bright.Clear();
    }

    private void BrightenGoals(GamePlayUI hud)
    {
        foreach (var part in hud.GoalPanel?.Parent?.Children.Where(part => part == hud.GoalPanel || part.Name.StartsWith("img-well", StringComparison.Ordinal)) ?? [])
        {
            var order = part.Add<OwnOrder>();
            order.Order = 1;
            _bright.Add(order);
        }
    }
}
