using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Elements;

/// <summary>A board without matches whose middle cell, "2 2", holds what a test is about.</summary>
internal static class CoverBoard
{
    /// <param name="middle">A cell as in "35:6": its code and its candy.</param>
    public static GamePlay Around(string middle, Func<LevelDocument, LevelDocument>? change = null, ulong seed = 1) => ElementBoard.Read($"""
        1 2 3 4 5
        3 4 5 1 2
        5 1 {middle} 3 4
        2 3 4 5 1
        4 5 1 2 3
        """, change, seed);

    /// <summary>The codes that a cell has after each of this many hits.</summary>
    public static int[] CodesAfterHits(this GamePlay board, string cell, int times) =>
    [
        .. Enumerable.Range(0, times).Select(_ =>
        {
            board.HitCell(cell);
            board.AssertLayersAddUp();
            return (int)board.At(cell)._BlockType;
        }),
    ];

    public static void AssertLayersAddUp(this GamePlay board) => Assert.Equal(
        (board.Cells.Sum(static cell => cell.JellyLayers), board.Cells.Sum(static cell => cell.StoneLayers)),
        (board.Counters.jellyCounter, board.Counters.stoneCounter));
}
