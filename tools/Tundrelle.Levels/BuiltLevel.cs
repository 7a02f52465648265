using System.Xml.Linq;
using Tundrelle.Levels.Elements;
using Tundrelle.Levels.Lines;

namespace Tundrelle.Levels;

/// <summary>A level as it ships.</summary>
public sealed record BuiltLevel(Slot Slot, XElement File, bool IsHandMade, Difficulty Difficulty, LevelFacts Facts)
{
    /// <summary>The special variant has a quarter more moves or seconds.</summary>
    private const int ExtraShare = 4;

    public bool IsHard => Difficulty == Difficulty.Hard;

    /// <exception cref="SourceException" />
    public static BuiltLevel Of(LevelSources sources, LevelSet set, Slot slot)
    {
        var file = sources.Level(set, slot);
        return new(slot, file, sources.HandMade(set, slot) is not null, sources.DifficultyOf(set, slot), sources.FactsOf(file));
    }

    /// <summary>The same board with a higher limit, for a player who has lost it several times.</summary>
    public XElement SpecialVariant()
    {
        var variant = new XElement(File);
        foreach (var element in variant.Elements().Where(static element => element.Name.LocalName is "NoOfMoves" or "TotalTime"))
        {
            if (int.TryParse(element.Value, out int limit))
                element.SetValue(limit + (limit + ExtraShare - 1) / ExtraShare);
        }
        return variant;
    }
}
