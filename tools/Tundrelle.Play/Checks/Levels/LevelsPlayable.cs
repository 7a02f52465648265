using Tundrelle.Engine;
using Tundrelle.Engine.Templates;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Reading;

namespace Tundrelle.Play.Checks.Levels;

/// <summary>Every level can be read and holds only elements that the board supports.</summary>
internal sealed class LevelsPlayable : ICheck
{
    public IEnumerable<ContentFault> Run(GameContent content)
        => LevelsIn.Paths(content).Select(path => Fault(content.Files.FileOf(path)!, out _)).OfType<ContentFault>();

    public static ContentFault? Fault(string file, out LevelDocument? level)
    {
        level = null;
        try
        {
            level = LevelDocument.Read(File.ReadAllText(file), file);
            LevelSupport.Check(level, file);
            return null;
        }
        catch (LevelDocumentException error)
        {
            return new ContentFault(file, error.Line, $"{error.Element}: {error.Problem}");
        }
    }
}
