using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Elements;

/// <summary>Helpers for the tests of pieces that move over the board.</summary>
internal static class WandererBoard
{
    /// <summary>The cells of the pieces of a type as "row column", row by row.</summary>
    public static string Places<T>(this GamePlay board)
        where T : Piece
        => string.Join(", ", board.Cells.Where(static cell => cell._Candy?.Piece is T).Select(static cell => $"{cell._RowID} {cell._ColumnID}"));

    /// <summary>The level asks for nothing but this objective.</summary>
    public static LevelDocument Asking(this LevelDocument level, Objective objective, Func<LevelObjectives, LevelObjectives> counts)
        => level with { Objectives = counts(level.Objectives) with { Set = new HashSet<Objective> { objective } } };
}
