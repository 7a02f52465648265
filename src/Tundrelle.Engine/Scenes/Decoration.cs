namespace Tundrelle.Engine.Scenes;

/// <summary>
/// The base of purely visual components: idle wiggles, sparkles, blinking lights. They are disabled in a headless world, so no
/// rule may wait for them.
/// </summary>
public abstract class Decoration : Component
{
    protected sealed override bool IsDecoration => true;
}
