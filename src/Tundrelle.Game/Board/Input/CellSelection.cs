using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Board.Input;

/// <summary>The cell that the player has clicked: a click on one of its neighbours swaps the two.</summary>
internal sealed class CellSelection
{
    private const int MarkerOrder = Candy.SortingOrder - 1;
    private const float LargestScale = 1.06f;
    private const float SmallestScale = 0.98f;

    private BlockManager? _chosen;

    private SceneObject? Marker { get => field.Live(); set; }

    /// <summary>Handles a click on a cell. Returns the previously clicked cell when the two are to be swapped.</summary>
    public BlockManager? Click(BlockManager cell)
    {
        var before = _chosen;
        Clear();
        if (cell is not { _BlockType.IsPlayable: true, _Candy: { } candy } || !candy.Kind.Has(Trait.Clicks))
            return null;
        if (before?._AdjacentBlocks.Contains(cell) == true)
            return before;
        // A colour bomb or a slice of cake stays selected while further clicks cycle its colour.
        if (!candy.Kind.Has(Trait.Fires) && (before != cell || candy.Kind is CandyKind.ColorBomb or CandyKind.ObjectA))
            Choose(cell);
        return null;
    }

    public void Clear()
    {
        _chosen = null;
        Marker?.Active = false;
    }

    private void Choose(BlockManager cell)
    {
        _chosen = cell;
        Marker ??= MakeMarker(cell._Block.Parent!);
        Marker.LocalPosition = cell._Block.LocalPosition;
        Marker.Active = true;
    }

    private static SceneObject MakeMarker(SceneObject parent)
    {
        var marker = new SceneObject(parent.World, "selection", parent) { LocalScale = new(LargestScale) };
        var sprite = marker.Add<Sprite>();
        (sprite.PictureName, sprite.SortingOrder) = ("effects/cell_glow", MarkerOrder);
        marker.ScaleTo(SmallestScale, 0.5f).Ease(Ease.InOutSine).Loop(-1, LoopKind.BackAndForth);
        return marker;
    }
}
