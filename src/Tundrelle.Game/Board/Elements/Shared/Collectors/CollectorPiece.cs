namespace Tundrelle.Game.Board.Elements.Shared.Collectors;

/// <summary>A piece that is filled by things flying into it. It is debited when a flight starts; its number follows on arrival.</summary>
public abstract class CollectorPiece : Piece
{
    /// <param name="count">A count below 1 could never be filled, and is taken as 1.</param>
    protected CollectorPiece(int count) => Restart(count);

    /// <summary>The count that it began with.</summary>
    public int Total { get; private set; }

    /// <summary>The units that it still takes, not counting those in the air.</summary>
    public int Needed { get; private set; }

    /// <summary>The number that it displays.</summary>
    public int Shown { get; private set; }

    public bool IsFull => Needed == 0;

    public override string Picture => "";

    public override long State => Needed;

    /// <returns>How many of the units it has taken.</returns>
    internal int Take(int units)
    {
        int taken = Math.Min(Needed, units);
        Needed -= taken;
        return taken;
    }

    /// <summary>Shows what a flight has brought.</summary>
    internal void Receive(int units)
    {
        Shown = Math.Max(0, Shown - units);
        View?.Get<CollectorView>()!.ShowCount(Shown, Total, isAnimated: true);
    }

    protected void Restart(int count) => Total = Needed = Shown = Math.Max(1, count);

    protected override void Show(SceneObject view) => view.Get<CollectorView>()!.ShowCount(Shown, Total, isAnimated: false);
}
