using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Hints;

/// <summary>
/// A snapshot of what each cell could join a line as. The search for moves asks some fifty times for each candy, so the answers
/// stand in one array, with a margin that spares the checks for the board's edge.
/// </summary>
internal sealed class PartnerMap
{
    /// <summary>The longest step of a <see cref="MovePattern"/>.</summary>
    private const int Margin = 3;
    private const int Side = LevelGrid.MaxSide + 2 * Margin;
    private const short Nothing = 0;

    private readonly short[] _sorts = new short[Side * Side];

    public void Read(GamePlay board)
    {
        foreach (var cell in board.Cells)
        {
            _sorts[IndexOf(cell)] = cell is { _BlockType.CanMatch: true, _Candy: { } candy } && candy.Kind.Has(Trait.HintJoins)
                ? SortOf(candy)
                : Nothing;
        }
    }

    /// <summary>The partners around a cell, for the candy on it.</summary>
    public Partners Around(BlockManager cell, Candy candy) => new(_sorts, IndexOf(cell), SortOf(candy));

    private static int IndexOf(BlockManager cell) => (cell._RowID + Margin) * Side + cell._ColumnID + Margin;

    /// <summary>Equal for two candies exactly if <see cref="Candy.Matches"/> holds, and never <see cref="Nothing"/>.</summary>
    private static short SortOf(Candy candy) => (short)(((int)candy.Look + 1) << 8 | candy.Color);

    public readonly struct Partners(short[] sorts, int centre, short sort)
    {
        /// <summary>The candy at that step from the cell lines up with the cell's own.</summary>
        public bool Has(Step step) => sorts[centre + step.Row * Side + step.Column] == sort;
    }
}
