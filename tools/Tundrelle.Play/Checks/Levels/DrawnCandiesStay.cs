using Tundrelle.Engine;
using Tundrelle.Engine.Templates;
using Tundrelle.Game.Board.Cells;
using Tundrelle.Play.Games;

namespace Tundrelle.Play.Checks.Levels;

/// <summary>A level's preset candies do not match by themselves before the first move.</summary>
internal sealed class DrawnCandiesStay : ICheck
{
    private const int Tries = 5;

    public IEnumerable<ContentFault> Run(GameContent content) =>
        from found in LevelsIn.Readable(content)
        let level = new LevelChoice(Path.GetFileNameWithoutExtension(found.File), 1, found.Level)
        from lost in Enumerable.Range(1, Tries).Select(seed => FindLost(level, (ulong)seed)).OfType<BlockManager>().Take(1)
        select new ContentFault(found.File, 0, $"the candies around row {lost._RowID + 1}, column {lost._ColumnID + 1} match before the first move");

    private static BlockManager? FindLost(LevelChoice level, ulong seed)
    {
        var board = new LevelGame(level, seed).Board;
        return board.Cells.LastOrDefault(cell => level.Document.Grid[cell._RowID, cell._ColumnID].Candy is >= 1 and <= Candy.Colors and var color
            && cell._Candy?.Color != color);
    }
}
