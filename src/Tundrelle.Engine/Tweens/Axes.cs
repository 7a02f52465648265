namespace Tundrelle.Engine.Tweens;

/// <summary>Which parts of a place a tween changes; the others stay free for whoever else moves them.</summary>
[Flags]
public enum Axes
{
    X = 1,
    Y = 2,
    Z = 4,
    XY = X | Y,
    All = X | Y | Z,
}
