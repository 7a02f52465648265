namespace Tundrelle.Game.Screens.Hud.Scenery;

/// <summary>Holds what frames the view of a backdrop: it keeps to a side of the window, however far the backdrop has passed by, and is never mirrored.</summary>
public sealed class WindowSide : Decoration, IEveryTick
{
    /// <summary>-1 for the left side, 1 for the right one.</summary>
    public float Side { get; set; } = 1;

    public void Tick()
    {
        var (left, right) = (At(-1), At(1));
        float x = Side < 0 ? left : right;
        if (Object.Rect!.AnchoredPosition.X == x)
            return;
        Object.Rect.AnchoredPosition = Object.Rect.AnchoredPosition with { X = x };
        Object.LocalScale = Object.LocalScale with { X = left < right ? 1 : -1 };

        float At(int side) => Object.Parent!.ToLocal(new Vector3(side * World.View.HalfWidth, 0, 0)).X;
    }

    protected override void OnEnable() => Tick();
}
