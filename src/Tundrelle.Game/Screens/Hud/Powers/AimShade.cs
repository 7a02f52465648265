using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Hud.Powers;

/// <summary>
/// Shows that an armed power waits for its cell: all but the board, the boss and the power bar lies in shade, and the board's rim
/// glows gold. A window that opens meanwhile lifts the shade, which would cover it.
/// </summary>
public sealed class AimShade : Decoration, IEveryTick
{
    /// <summary>In front of the veil, which has order 1.</summary>
    private const int BrightOrder = 2;

    private const float LeaveSeconds = 0.15f;
    private const float GlowSeconds = 1.8f;
    private const float LeastGold = 0.45f;

    private static readonly Tint s_gold = Tint.Parse("#FFB400");

    private readonly List<OwnOrder> _orders = [];
    private List<Sprite> _rim = [];
    private SceneObject? _rays;
    private double _since;

    public SceneObject? Veil { get => field.Live(); set; }

    public List<SceneObject> Bright { get; set; } = [];

    /// <param name="board">Its rim glows.</param>
    /// <param name="rays">They turn behind the power bar.</param>
    public void Show(GamePlay board, SceneObject? rays)
    {
        Object.Active = true;
        if (!IsRunning)
            return;
        CancelCalls();
        _since = World.Time;
        _rays = rays;
        _rim = [.. board.Session.gameBoard.GetAllBelow<Sprite>().Where(static sprite => sprite.PictureName is "board_edge" or "board_corner" or "board_corner_in")];
        Lift();
        Lay();
    }

    public void Hide()
    {
        if (!IsRunning)
            return;
        Gild(0);
        _rim = [];
        Veil!.RestartTween("1");
        Later(LeaveSeconds, () => Object.Active = false);
    }

    public void Tick()
    {
        bool isOnTop = StackManager.instance.PeekScreen() == GamePlayUI.instance.Object;
        if (isOnTop != Veil!.Active)
        {
            if (isOnTop)
                Lay();
            else
                Lift();
        }
        if (World.IsCalmStep && _rim.Count > 0)
            Gild(float.Lerp(LeastGold, 1, (1 - MathF.Cos((float)(World.Time - _since) * MathF.Tau / GlowSeconds)) / 2));
    }

    protected override void OnDisable()
    {
        Gild(0);
        Lift();
    }

    private void Lay()
    {
        Veil!.Active = true;
        foreach (var thing in Bright)
            Order(thing, BrightOrder);
        if (_rays.Live() is { } rays)
            Order(rays, BrightOrder - 1);
    }

    private void Lift()
    {
        Veil?.Active = false;
        foreach (var order in _orders)
            order.Live()?.Destroy();
        _orders.Clear();
    }

    private void Order(SceneObject thing, int order)
    {
        var own = thing.Add<OwnOrder>();
        own.Order = order;
        _orders.Add(own);
    }

    private void Gild(float part)
    {
        foreach (var sprite in _rim.Where(static sprite => !sprite.IsDestroyed))
            sprite.Color = Tint.Mix(Tint.White, s_gold, part);
    }
}
