using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.State;

/// <summary>
/// One number for all that decides how a level goes on: cells, candies, counters, score, moves and the rules' chance.
/// Two games with the same hash after each move are the same game, whatever they looked like.
/// </summary>
public static class StateHash
{
    private const ulong Start = 14695981039346656037;
    private const ulong Prime = 1099511628211;

    /// <summary>An order kind added later changes the hash only once it is reached, so that games recorded before it stay valid.</summary>
    private const int LastOfFirstOrders = 49;

    public static ulong Of(GamePlay board)
    {
        ulong hash = Start;
        foreach (var cell in board.Cells)
        {
            Add(ref hash, cell._BlockType);
            if (cell._Candy is { } candy)
                Add(ref hash, (int)candy.Kind << 16 | (int)candy.Look << 8 | candy.Color);
            Add(ref hash, cell._Candy?.Count ?? -1);
            if (cell._Candy?.Piece is { } piece)
                Add(ref hash, piece.State);
            for (var cover = cell.Cover; cover is not null; cover = cover.Under)
                Add(ref hash, cover.State << 8 | cover.Beneath.Value);
        }
        Add(ref hash, board.Counters.levelScore);
        Add(ref hash, board.Counters.jellyCounter);
        Add(ref hash, board.Counters.stoneCounter);
        for (int order = 0; order <= OrderKind.Last; order++)
        {
            int reached = board.Counters.Reached(order);
            if (order <= LastOfFirstOrders)
                Add(ref hash, reached);
            else if (reached != 0)
                Add(ref hash, (long)order << 32 | (uint)reached);
        }
        Add(ref hash, board.Counters.moveCount);
        if (board.Rules.IsTimed)
            Add(ref hash, board.Counters.timeCounter);
        if (board.Elements.Any)
            AddElements(ref hash, board);
        Add(ref hash, (long)board.World.Rules.State);
        return hash;
    }

    private static void AddElements(ref ulong hash, GamePlay board)
    {
        foreach (int left in board.Counters.Left)
            Add(ref hash, left);
        Add(ref hash, board.Top.State);
        foreach (var element in board.Elements.Present)
        {
            if (element.State is var state and not 0)
                Add(ref hash, state);
        }
    }

    private static void Add(ref ulong hash, long value) => hash = (hash ^ (ulong)value) * Prime;
}
