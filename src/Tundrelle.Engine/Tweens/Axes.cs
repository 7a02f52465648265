namespace Tundrelle.Engine.Tweens;

/// <summary>The axes that a tween changes; other code may move the remaining ones.</summary>
[Flags]
public enum Axes
{
    X = 1,
    Y = 2,
    Z = 4,
    XY = X | Y,
    All = X | Y | Z,
}
