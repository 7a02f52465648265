using Tundrelle.Engine;
using Tundrelle.Engine.Templates;
using Tundrelle.Levels.Elements;

namespace Tundrelle.Play.Checks.Levels;

/// <summary>No level has an element before the level that introduces it, or orders more of one than it can have.</summary>
internal sealed class ElementsInOrder : ICheck
{
    public IEnumerable<ContentFault> Run(GameContent content)
    {
        if (content.Files.Parsed(Path.GetFileNameWithoutExtension(ElementInfo.TableFile), ElementInfo.ReadTable) is not { } table)
            return [new(ElementInfo.TableFile, 0, "the table of elements is missing")];
        var shipped = LevelsIn.Of(content).Readable.Where(static level => level.Slot is not null);
        return LevelsIn.Faults(shipped, level => FaultOf(new LevelFacts(level.Text, table), level.Slot!.Known));
    }

    private static string? FaultOf(LevelFacts facts, int known) => facts.FirstLevel <= known ? facts.Shortage
        : facts.FirstLevel == ElementInfo.Never ? facts.Flaw
        : $"{facts.Met[0].Name} comes before its first level, {facts.FirstLevel}";
}
