using Tundrelle.Game.Board.Motion;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.Effects;

/// <summary>
/// Runs waves along the two rows or columns at a distance from a cell, outwards to both ends, pushing their candies away
/// from the cell.
/// </summary>
internal sealed class Waves(GamePlay board)
{
    private const float StepSeconds = 0.02f;
    private const float SugarSeconds = 0.07f;
    private const float Push = 0.15f;

    /// <param name="alongRow">The lines are rows, above and below; otherwise columns, to both sides.</param>
    public IEnumerator<Wait> Run(BlockManager source, int distance, float delay, bool withSugar, bool alongRow)
    {
        yield return Wait.Seconds(delay);
        int middle = alongRow ? source._ColumnID : source._RowID;
        int length = alongRow ? board.TotalColumnCount : board.TotalRowCount;
        for (int step = 0; step <= middle || middle + step < length; step++)
        {
            yield return Wait.Seconds(withSugar ? SugarSeconds : StepSeconds);
            Touch(middle - step);
            if (step > 0)
                Touch(middle + step);
        }

        void Touch(int place)
        {
            for (int side = -1; side <= 1; side += 2)
            {
                var cell = alongRow
                    ? board.CellAt(source._RowID + side * distance, place)
                    : board.CellAt(place, source._ColumnID + side * distance);
                Lift(cell, alongRow ? new Vector2(0, -side) : new Vector2(side, 0), withSugar);
            }
        }
    }

    private void Lift(BlockManager? cell, Vector2 way, bool withSugar)
    {
        if (cell is not { _BlockType.IsPlayable: true, _Candy: { } candy } || candy.Kind.Has(Trait.Heavy) || candy.Object.IsTweened())
            return;
        if (withSugar && ParticleSpawner.ParticlePool.Spawn("wave1", candy.Object) is { } sugar)
            sugar.LocalPosition = Vector3.Zero;
        candy.Object.GetOrAdd<CandyMotion>().Push(way * Push);
    }
}
