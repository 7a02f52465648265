using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Visuals;

/// <summary>Takes its object, with all below it, out of the order of the windows: it is drawn by this layer and order first.</summary>
public sealed class OwnOrder : Component
{
    public SortingLayer Layer { get; set; }

    /// <summary>0 is where everything else lies; below it is behind, above it in front.</summary>
    public int Order { get; set; }
}
