namespace Tundrelle.Game.Board.Elements.Shared.LargeObjects;

/// <summary>A cell under a large object. It has a walnut's code, but counts as none and does not break.</summary>
/// <param name="hammered">What the hammer does to the object, if anything.</param>
public sealed class LargeCover(Action? hammered = null) : Cover
{
    public override void Peel(in Hit hit)
    {
        if (hit.IsHammer)
            hammered?.Invoke();
    }
}
