namespace Tundrelle.Game.Ui.Helpers;

/// <summary>Turns its object without end.</summary>
public sealed class rotaion_Z_axis : Decoration, IEveryTick
{
    /// <summary>Degrees in a frame.</summary>
    public float inRotate { get; set; }

    public void Tick() => Object.LocalAngle += inRotate;
}
