using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Board.Cells;

/// <summary>A stick between two neighbouring cells; some break after a number of hits.</summary>
public sealed class StickManager(SceneObject? stick, BlockManager firstBlock, BlockManager secondBlock, bool breakable, int breakCount)
{
    /// <summary>The stick's picture.</summary>
    public SceneObject? _Stick { get => field.Live(); set; } = stick;

    public BlockManager _FirstBlock { get; } = firstBlock;

    public BlockManager _SecondBlock { get; } = secondBlock;

    public bool _Breakable { get; } = breakable;

    /// <summary>Hits left.</summary>
    public int _BreakCount { get; set; } = breakCount;

    /// <summary>1 when the cells lie side by side, 0 when one lies above the other.</summary>
    public int _Direction => _FirstBlock._RowID == _SecondBlock._RowID ? 1 : 0;

    /// <summary>Draws the stick as it is now.</summary>
    public void Show()
        => _Stick?.Find<Sprite>("bar")?.PictureName = !_Breakable ? "sticks/stick" : _BreakCount > 1 ? "sticks/stickBreakable" : "sticks/stickBreakable1";

    /// <summary>Shakes the stick: it was hit, or refuses a swap.</summary>
    public void Shake()
    {
        Show();
        _Stick?.Get<StateMachine>()!.Play("shake");
    }

    public bool Joins(BlockManager? a, BlockManager? b)
        => a is not null && b is not null
            && (_FirstBlock == a && _SecondBlock == b || _FirstBlock == b && _SecondBlock == a);

    /// <summary>Does it carry what stands on this cell?</summary>
    public bool LiesUnder(BlockManager cell)
        => _Direction == 0 && cell == (_FirstBlock._RowID < _SecondBlock._RowID ? _FirstBlock : _SecondBlock);
}
