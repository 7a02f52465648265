using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Visuals;

/// <summary>Sorts its object and its descendants by this layer and order, overriding the order of windows.</summary>
public sealed class OwnOrder : Component
{
    public SortingLayer Layer { get; set; }

    /// <summary>0 is the level of the windows; lower is behind them, higher in front.</summary>
    public int Order { get; set; }
}
