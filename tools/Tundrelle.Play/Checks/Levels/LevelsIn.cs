using System.Runtime.CompilerServices;
using System.Xml.Linq;
using Tundrelle.Engine;
using Tundrelle.Engine.Templates;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Levels.Composing;
using Tundrelle.Levels.Lines;
using Tundrelle.Play.Games;

namespace Tundrelle.Play.Checks.Levels;

/// <summary>A level that could be read.</summary>
/// <param name="Slot">Its place in the game, which a special variant shares with its level; null for a sample.</param>
/// <param name="Filling">The outline and parts that it was made from; null for a hand-made one.</param>
internal sealed record FoundLevel(string File, LevelChoice Level, XElement Text, Slot? Slot, string? Filling)
{
    public ContentFault Fault(string text) => new(File, 0, Filling is null ? text : $"{text} ({Filling})");
}

/// <summary>All levels, variants and samples of a content set, read once for all checks.</summary>
internal sealed class LevelsIn
{
    private static readonly ConditionalWeakTable<GameContent, LevelsIn> s_read = [];

    private LevelsIn(GameContent content)
    {
        var files = content.Files;
        var shipped =
            from set in LevelSet.All
            let bundle = new LevelBundle(files, set.Bundle)
            let slots = set.Slots.ToDictionary(static slot => slot.FileName)
            from name in bundle.Names
            let slot = slots.GetValueOrDefault(name.Replace(LevelSet.SpecialSuffix, ""))
            select (File: bundle.FileOf(name), Slot: slot, Text: (Func<string?>)(() => bundle.ReadText(name)));
        var samples = LevelChoice.SamplePaths(files)
            .Select(path => (File: files.FileOf(path)!, Slot: (Slot?)null, Text: (Func<string?>)(() => files.ReadText(path))));
        var read = shipped.Concat(samples).ToList().AsParallel().AsOrdered().Select(static level => Read(level.File, level.Slot, level.Text)).ToList();
        Readable = [.. read.OfType<FoundLevel>()];
        Unreadable = [.. read.OfType<ContentFault>()];
    }

    public IReadOnlyList<FoundLevel> Readable { get; }

    public IReadOnlyList<ContentFault> Unreadable { get; }

    public static LevelsIn Of(GameContent content) => s_read.GetValue(content, static content => new LevelsIn(content));

    /// <summary>The faults that a rule finds in these levels, on all cores.</summary>
    public static IEnumerable<ContentFault> Faults(IEnumerable<FoundLevel> levels, Func<FoundLevel, string?> rule)
        => levels.AsParallel().AsOrdered().Select(level => rule(level) is { } fault ? level.Fault(fault) : null).OfType<ContentFault>();

    /// <summary>All, or else the hand-made ones and the first of each outline.</summary>
    public IEnumerable<FoundLevel> ToPlay(bool all) => all ? Readable : Readable.DistinctBy(static level => level.Filling?.Split('/')[0] ?? level.File);

    private static object Read(string file, Slot? slot, Func<string?> read)
    {
        try
        {
            string text = read()!;
            var level = LevelChoice.Read(Path.GetFileNameWithoutExtension(file), 1, text, file);
            var root = XElement.Parse(text);
            return new FoundLevel(file, slot is null ? level : level.At(slot), root, slot, root.Attribute(LevelComposer.Origin)?.Value);
        }
        catch (LevelDocumentException error)
        {
            return new ContentFault(file, error.Line, $"{error.Element}: {error.Problem}");
        }
    }
}
