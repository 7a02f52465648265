namespace Tundrelle.Engine.Scenes;

/// <summary>
/// For components that only look nice: idle wiggles, sparkles, blinking lights. They sleep when nobody looks, so no rule
/// may wait for them.
/// </summary>
public abstract class Decoration : Component
{
    protected sealed override bool IsDecoration => true;
}
