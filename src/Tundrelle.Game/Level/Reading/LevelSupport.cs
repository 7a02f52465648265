using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Level.Reading;

/// <summary>Refuses a level that can be read but not played, before anything is built.</summary>
public static class LevelSupport
{
    /// <exception cref="LevelDocumentException">Names the first fault.</exception>
    public static void Check(LevelDocument level, string file)
    {
        for (int row = 0; row < level.Grid.Rows; row++)
        {
            for (int column = 0; column < level.Grid.Columns; column++)
            {
                if (level.Grid[row, column].Code is { IsKnown: false } code)
                    throw new LevelDocumentException(file, "BlockTag", 0, 0, $"row {row}, column {column}: {code} is no kind of cell");
            }
        }
        foreach (var element in Catalogue.All)
            element.Check(level, file);
    }
}
