namespace Tundrelle.Game.Screens.Map.Scroll;

/// <summary>The parent of a block's chest. Its episode changes with the page.</summary>
public sealed class ChestPlace : Component
{
    public int Episode { get; internal set; }
}
