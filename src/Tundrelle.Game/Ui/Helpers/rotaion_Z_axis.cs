namespace Tundrelle.Game.Ui.Helpers;

/// <summary>Rotates its object continuously.</summary>
public sealed class rotaion_Z_axis : Decoration, IEveryTick
{
    /// <summary>Degrees per frame.</summary>
    public float inRotate { get; set; }

    public void Tick() => Object.LocalAngle += inRotate;
}
