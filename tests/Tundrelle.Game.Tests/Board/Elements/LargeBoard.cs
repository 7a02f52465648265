using Tundrelle.Game.Level.Documents;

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

    public static Placement Shaped(int row, int column, int shape) => new(new(row, column), ObjectSize.Shape(shape), ObjectSize.Shape(shape));

    public static Ring RingAt(int row, int column, int shape, params (int Color, int Count)[] parts)
        => new(Shaped(row, column, shape), [.. parts.Select(static part => new RingPiece(part.Color, part.Count))]);

    /// <summary>Damages cells in a cascade step of their own; nothing falls.</summary>
    public static void HitCells(this GamePlay board, params string[] cells)
    {
        ForgetHits(board);
        foreach (string cell in cells)
            board.DowngradeBlockEnergy(board.At(cell), checkForAdjacent: false, fromSwap: false);
    }

    /// <summary>Removes what stands on a cell, in a cascade step of its own; nothing falls.</summary>
    public static void RemoveAt(this GamePlay board, string cell)
    {
        ForgetHits(board);
        board.Start(board.DestroyThisCandy(board.At(cell)));
    }

    /// <summary>Plays a counted move to its end, from the fall on.</summary>
    public static void PlayOut(this GamePlay board)
    {
        board.setVarBeforeMove();
        board.Start(board.CheckAllAffectedColumns(finishMove: true));
        board.Rest();
    }

    public static string CoveredCells(this GamePlay board)
        => string.Join(' ', board.Cells.Where(board.IsCovered).Select(static cell => $"{cell._RowID}{cell._ColumnID}"));

    private static void ForgetHits(GamePlay board)
    {
        board.Pass.downgradedBlocks.Clear();
        board.Pass.destroyedObject.Clear();
    }
}
