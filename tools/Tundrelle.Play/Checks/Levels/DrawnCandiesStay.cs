using Tundrelle.Engine;
using Tundrelle.Engine.Templates;
using Tundrelle.Game.Board.Cells;
using Tundrelle.Play.Games;

namespace Tundrelle.Play.Checks.Levels;

/// <summary>A level's preset candies do not match by themselves before the first move.</summary>
/// <param name="all">Opens every level, not only the hand-made ones and one of each layout.</param>
internal sealed class DrawnCandiesStay(bool all = false) : ICheck
{
    private const int Tries = 5;

    public IEnumerable<ContentFault> Run(GameContent content) => LevelsIn.Faults(LevelsIn.Of(content).ToPlay(all), static found => FaultOf(found.Level));

    public static string? FaultOf(LevelChoice level)
    {
        if (!level.Document.Grid.Cells.Any(static row => row.Any(static cell => cell.Candy is >= 1 and <= Candy.Colors)))
            return null;
        return Enumerable.Range(1, Tries).Select(seed => FindLost(level, (ulong)seed)).OfType<BlockManager>().FirstOrDefault() is { } lost
            ? $"the candies around row {lost._RowID + 1}, column {lost._ColumnID + 1} match before the first move"
            : null;
    }

    private static BlockManager? FindLost(LevelChoice level, ulong seed)
    {
        var board = new LevelGame(level, seed).Board;
        return board.Cells.LastOrDefault(cell => level.Document.Grid[cell._RowID, cell._ColumnID].Candy is >= 1 and <= Candy.Colors and var color
            && cell._Candy?.Color != color);
    }
}
