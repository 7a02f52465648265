using Tundrelle.Game.Board;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Replays;

/// <summary>A level's preset candies should neither match nor fall before the first move, and leave one to make. Rows and columns count from 0, as in the editor.</summary>
public static class PresetCandies
{
    private const int Tries = 5;

    /// <param name="open">Plays the level with a seed until it waits for the first move.</param>
    /// <returns>Null when they all stay and there is a move.</returns>
    public static string? FaultOf(LevelGrid grid, Func<ulong, GamePlay> open)
    {
        if (!grid.Cells.Any(static row => row.Any(static cell => PresetOf(cell) is not null)))
            return null;
        bool hasMove = false;
        for (ulong seed = 1; seed <= Tries; seed++)
        {
            var board = open(seed);
            // The random candies beside the preset ones may leave no move by chance.
            if (board.Work.Shuffles > 0)
                continue;
            hasMove = true;
            if (FindLost(grid, board) is { } lost)
                return $"the candies around row {lost._RowID}, column {lost._ColumnID} match or fall before the first move";
        }
        return hasMove ? null : "no move is possible at the start";
    }

    private static BlockManager? FindLost(LevelGrid grid, GamePlay board) => board.Cells.LastOrDefault(cell => IsLost(grid[cell._RowID, cell._ColumnID], cell._Candy));

    /// <summary>A piece that matched leaves its cell empty where nothing can fall in.</summary>
    private static bool IsLost(LevelCell preset, Candy? candy) => PresetOf(preset) is { } color ? candy?.Color != color : preset is { Code.StartsWithCandy: true, Candy: > Candy.Colors } && candy is null;

    /// <summary>The game ignores a colour on a cell that starts without a candy.</summary>
    private static int? PresetOf(LevelCell cell) => cell is { Code.StartsWithCandy: true, Candy: >= 1 and <= Candy.Colors } ? cell.Candy : null;
}
