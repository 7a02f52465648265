using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board;
using Tundrelle.Game.Ui;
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
    private const float MostLight = 0.35f;
    private const string Golden = "_gold";

    private static readonly Tint s_light = Tint.Parse("#FFF0A0");

    private readonly List<OwnOrder> _orders = [];
    private readonly List<Sprite> _rim = [];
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
        Gild(board);
        Lift();
        Lay();
    }

    public void Hide()
    {
        if (!IsRunning)
            return;
        Ungild();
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
        if (!World.IsCalmStep)
            return;
        float light = MostLight * (1 - MathF.Cos((float)(World.Time - _since) * MathF.Tau / GlowSeconds)) / 2;
        foreach (var sprite in _rim)
            sprite.Flash = s_light.WithAlpha(light);
    }

    protected override void OnDisable()
    {
        Ungild();
        Lift();
    }

    private void Lay()
    {
        Veil!.Active = true;
        foreach (var thing in Bright)
            Order(thing, BrightOrder);
        // The effects of a power begin while the shade still fades.
        Order(ParticleSpawner.PartiplePoolRoot, BrightOrder);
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

    /// <summary>Gives the board a golden rim until <see cref="Ungild"/>.</summary>
    private void Gild(GamePlay board)
    {
        Ungild();
        _rim.AddRange(board.Session.gameBoard.GetAllBelow<Sprite>().Where(static sprite => sprite.PictureName is "board_edge" or "board_corner" or "board_corner_in"));
        foreach (var sprite in _rim)
            sprite.PictureName += Golden;
    }

    private void Ungild()
    {
        foreach (var sprite in _rim)
        {
            sprite.PictureName = sprite.PictureName!.Replace(Golden, "", StringComparison.Ordinal);
            sprite.Flash = Tint.Clear;
        }
        _rim.Clear();
    }
}
