using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Board.Elements;

/// <summary>Boards with elements, read from a drawing as levels are read from their files.</summary>
internal static class ElementBoard
{
    /// <summary>The board before anything has fallen, with the first settling taken as done.</summary>
    /// <param name="drawing">As in <see cref="LevelDocument.FromText"/>: "46:10" is a plain cell with candy 10 of the level files.</param>
    /// <param name="change">Adds goals and settings. Without any the level asks for a score that is never reached.</param>
    public static GamePlay Read(string drawing, Func<LevelDocument, LevelDocument>? change = null, ulong seed = 1, bool isSeen = false)
    {
        var level = LevelDocument.FromText(drawing);
        level = level with { Objectives = level.Objectives with { TargetScore = int.MaxValue } };
        var world = new World(new WorldOptions { Seed = seed, Content = ShippedContent.All, Headless = !isSeen });
        var board = BoardText.Build(world, change?.Invoke(level) ?? level);
        board.Outcome.boardGenerateMove = false;
        board.Counters.levelScore = 0;
        return board;
    }

    /// <summary>The level asks for nothing but these orders.</summary>
    public static LevelDocument Ordering(this LevelDocument level, params LevelOrder[] orders)
        => level with { Objectives = level.Objectives with { Set = new HashSet<Objective> { Objective.Orders }, Orders = orders } };

    /// <summary>Waits until the input gate opens or the level is won.</summary>
    public static void Rest(this GamePlay board)
    {
        Assert.True(board.World.RunUntil(() => InputController.canInput && !board.IsEndingMove || board.Outcome.askedOnce, 120));
        Assert.Equal(0, board.World.Log.ErrorCount);
    }

    /// <summary>The place of an object of several cells.</summary>
    public static Placement Shaped(int row, int column, int shape) => new(new(row, column), ObjectSize.Shape(shape), ObjectSize.Shape(shape));

    /// <summary>Plays a counted move to its end, from the fall on.</summary>
    public static void PlayOut(this GamePlay board)
    {
        board.setVarBeforeMove();
        board.Start(board.CheckAllAffectedColumns(finishMove: true));
        board.Rest();
    }

    /// <summary>Removes what stands on a cell as a hammer does and lets the board settle, without ending a move.</summary>
    public static void Smash(this GamePlay board, string cell)
    {
        board.addToMatchedBlock([board.At(cell)], checkForAdjacent: false, isFromHammer: true);
        board.Start(board.Settle());
        Assert.True(board.World.RunUntil(() => !board.Pending.IsBusy, 60));
    }

    /// <summary>Ends a move in which nothing was swapped, so that the elements take their turns.</summary>
    public static void PassMove(this GamePlay board)
    {
        board.setVarBeforeMove();
        board.Move.finishMoveCalled = true;
        board.Start(board.afterMove(countMove: true, affected: true));
        board.Rest();
    }
}
