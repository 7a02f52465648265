using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Level.Reading;

/// <summary>Refuses a level that can be read but not played, before anything is built.</summary>
public static class LevelSupport
{
    /// <exception cref="LevelDocumentException">Names the first fault.</exception>
    public static void Check(LevelDocument level, string file)
    {
        foreach (var element in Catalogue.All)
            element.Check(level, file);
    }
}
