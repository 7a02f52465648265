namespace Tundrelle.Game.Screens.Hud.Scenery;

/// <summary>Holds what frames the view of a backdrop: it keeps to a side of the window, however far the backdrop has passed by.</summary>
public sealed class WindowSide : Decoration, IEveryTick
{
    /// <summary>-1 for the left side of the picture, 1 for the right one. In a mirrored backdrop they change places.</summary>
    public float Side { get; set; } = 1;

    public void Tick()
    {
        var backdrop = Object.Parent!;
        var (one, other) = (At(-1), At(1));
        float x = (one + other + Side * Math.Abs(one - other)) / 2;
        if (Object.Rect!.AnchoredPosition.X != x)
            Object.Rect.AnchoredPosition = Object.Rect.AnchoredPosition with { X = x };

        float At(int side) => backdrop.ToLocal(new Vector3(side * World.View.HalfWidth, 0, 0)).X;
    }
}
