using Tundrelle.Engine;
using Tundrelle.Engine.Templates;
using Tundrelle.Game.Board.Cells;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Play.Games;

namespace Tundrelle.Play.Checks.Levels;

/// <summary>A level's preset candies neither match nor fall before the first move. Rows and columns count from 0, as in the editor.</summary>
/// <param name="all">Opens every level, not only the hand-made ones and one of each layout.</param>
internal sealed class DrawnCandiesStay(bool all = false) : ICheck
{
    private const int Tries = 5;

    public IEnumerable<ContentFault> Run(GameContent content) => LevelsIn.Faults(LevelsIn.Of(content).ToPlay(all), static found => FaultOf(found.Level));

    public static string? FaultOf(LevelChoice level)
    {
        if (!level.Document.Grid.Cells.Any(static row => row.Any(static cell => PresetOf(cell) is not null)))
            return null;
        return Enumerable.Range(1, Tries).Select(seed => FindLost(level, (ulong)seed)).OfType<BlockManager>().FirstOrDefault() is { } lost
            ? $"the candies around row {lost._RowID}, column {lost._ColumnID} match or fall before the first move"
            : null;
    }

    private static BlockManager? FindLost(LevelChoice level, ulong seed)
    {
        var board = new LevelGame(level, seed).Board;
        return board.Cells.LastOrDefault(cell => PresetOf(level.Document.Grid[cell._RowID, cell._ColumnID]) is { } color && cell._Candy?.Color != color);
    }

    /// <summary>The game ignores a colour on a cell that starts without a candy.</summary>
    private static int? PresetOf(LevelCell cell) => cell is { Code.StartsWithCandy: true, Candy: >= 1 and <= Candy.Colors } ? cell.Candy : null;
}
