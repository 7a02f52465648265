using Tundrelle.Engine.Routines;
using Tundrelle.Game.Board.Elements.Shared.Collectors;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Elements;

/// <summary>Boards on which nothing enters from the top, so that only the drawn candies feed the collectors.</summary>
internal static class CollectorBoard
{
    /// <summary>The drawing under a roof, which is row 0.</summary>
    public static GamePlay Roofed(string drawing, Func<LevelDocument, LevelDocument>? change = null, bool isSeen = false)
    {
        int columns = drawing.Split('\n')[0].Split(' ').Length;
        return ElementBoard.Read(string.Concat(Enumerable.Repeat("1:0 ", columns)) + '\n' + drawing, change, isSeen: isSeen);
    }

    /// <summary>Removes the candies of these cells as one match, and nothing falls yet.</summary>
    public static void Match(this GamePlay board, params string[] cells)
    {
        board.addToMatchedBlock([.. cells.Select(board.At)], checkForAdjacent: true);
        board.Await(board.UpdateMatchBlocks());
    }

    /// <summary>The same as a whole move.</summary>
    public static void PlayMatch(this GamePlay board, params string[] cells)
    {
        board.setVarBeforeMove();
        board.Match(cells);
        board.Start(board.CheckAllAffectedColumns(finishMove: true));
        board.Rest();
    }

    public static void Await(this GamePlay board, IEnumerator<Wait> routine)
    {
        board.Pending.Run(routine);
        Assert.True(board.World.RunUntil(() => !board.Pending.IsMoving, 60));
    }

    /// <summary>What each collector still takes, in the order in which they were made.</summary>
    public static int[] Needs(this GamePlay board) => [.. board.All<CollectorPiece>().Select(static piece => piece.Needed)];
}
