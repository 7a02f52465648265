using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Tests.Board.Elements.ElementBoard;

namespace Tundrelle.Game.Tests.Board.Elements;

/// <summary>A board of seven by seven cells without matches, for large objects and marked candies.</summary>
internal static class LargeBoard
{
    private const string Quiet = """
        1 2 3 4 5 1 2
        3 4 5 1 2 3 4
        5 1 2 3 4 5 1
        2 3 4 5 1 2 3
        4 5 1 2 3 4 5
        1 2 3 4 5 1 2
        3 4 5 1 2 3 4
        """;

    public static GamePlay Read(Func<LevelDocument, LevelDocument>? change = null, bool isSeen = false) => ElementBoard.Read(Quiet, change, isSeen: isSeen);

    public static Ring RingAt(int row, int column, int shape, params (int Color, int Count)[] parts)
        => new(Shaped(row, column, shape), [.. parts.Select(static part => new RingPiece(part.Color, part.Count))]);

    public static string CoveredCells(this GamePlay board)
        => string.Join(' ', board.Cells.Where(board.IsCovered).Select(static cell => $"{cell._RowID}{cell._ColumnID}"));
}
