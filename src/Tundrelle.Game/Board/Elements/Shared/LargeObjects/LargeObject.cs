namespace Tundrelle.Game.Board.Elements.Shared.LargeObjects;

/// <summary>One bird, cake, big bomb or cone on the board.</summary>
public abstract class LargeObject(Footprint footprint)
{
    /// <summary>As the level gives it, even where it reaches beyond the board.</summary>
    public Footprint Footprint { get; } = footprint;

    /// <summary>Its cells, without those that another object has claimed first.</summary>
    public List<BlockManager> Cells { get; } = [];

    /// <summary>Null in a headless world.</summary>
    public SceneObject? View { get => field.Live(); internal set; }

    /// <summary>It leaves the board in the next cascade step.</summary>
    public abstract bool IsReady { get; }

    /// <summary>Part of the state hash.</summary>
    public virtual long State => 0;
}
