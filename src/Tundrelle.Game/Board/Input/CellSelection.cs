using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Tweens;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Cells;

namespace Tundrelle.Game.Board.Input;

/// <summary>The cell that the player has clicked: a click on one of its neighbours swaps the two.</summary>
internal sealed class CellSelection
{
    private const int MarkerOrder = Candy.SortingOrder - 1;
    private const float LargestScale = 1.06f;
    private const float SmallestScale = 0.98f;

    private static readonly KindSet s_clickable = KindSet.Of(0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 12, 13, 14, 16, 17, 19, 20, 22, 25, 27, 28, 34, 35, 43);

    /// <summary>A click sets these off, so they cannot be the first of two.</summary>
    private static readonly KindSet s_firing = KindSet.Of(1, 2, 3, 20, 27);

    private BlockManager? _chosen;

    private SceneObject? Marker { get => field.Live(); set; }

    /// <summary>Takes a click on a cell. Gives the cell clicked before when the two are to change places.</summary>
    public BlockManager? Click(BlockManager cell)
    {
        var before = _chosen;
        Clear();
        if (cell is not { _BlockType.IsPlayable: true, _Candy: { } candy } || !s_clickable.Contains(candy.Kind))
            return null;
        if (before?._AdjacentBlocks.Contains(cell) == true)
            return before;
        // A colour bomb stays chosen while clicks choose its colour.
        if (!s_firing.Contains(candy.Kind) && (before != cell || candy.Kind is CandyKind.ColorBomb or CandyKind.ObjectA))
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
