using System.IO.Compression;
using System.Text;
using System.Xml.Linq;
using Tundrelle.Levels;
using Tundrelle.Levels.Elements;
using Tundrelle.Levels.Lines;

namespace Tundrelle.Content.Levels;

/// <summary>Composes the levels into one bundle for each set, derives the tables about them, and copies the hand-made files.</summary>
internal static class LevelStep
{
    /// <summary>A fixed date keeps a bundle the same from build to build.</summary>
    private static readonly DateTimeOffset s_entryTime = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);

    public static int Run(string source, string output)
    {
        string stamp = output + ".levels";
        (source, output) = (Path.Combine(source, "levels"), Path.Combine(output, "levels"));
        if (!Directory.Exists(source))
            return 0;
        string state = StateOf(source);
        if (Directory.Exists(output) && File.Exists(stamp) && File.ReadAllText(stamp) == state)
            return 0;
        try
        {
            Build(source, output);
        }
        catch (SourceException fault)
        {
            Fault.Report(fault.Line.File, fault.Line.Number, fault.Problem);
            return 1;
        }
        File.WriteAllText(stamp, state);
        return 0;
    }

    /// <summary>Changes with every source file and with the code that builds from them.</summary>
    private static string StateOf(string source) => string.Join('\n', new DirectoryInfo(source).EnumerateFiles("*", SearchOption.AllDirectories)
        .Select(static file => $"{file.FullName} {file.Length} {file.LastWriteTimeUtc.Ticks}").Order(StringComparer.Ordinal)
        .Append($"{typeof(LevelSources).Module.ModuleVersionId} {typeof(LevelStep).Module.ModuleVersionId}"));

    private static void Build(string source, string output)
    {
        var sources = new LevelSources(source);
        var built = LevelSet.All.ToDictionary(static set => set, set => set.Slots.Select(slot => BuiltLevel.Of(sources, set, slot)).ToList());
        var written = new List<string>();
        foreach (var (set, levels) in built)
            Write(set.Bundle + ".zip", Bundle(Entries(set, levels)));
        foreach (var (name, text) in DerivedTables.Of(built[LevelSet.Normal], built[LevelSet.Event], built[LevelSet.Theme]))
            Write(Path.Combine("LevelTables", name), Encoding.UTF8.GetBytes(text));
        foreach (string file in Directory.EnumerateFiles(source, "*.xml", SearchOption.AllDirectories).Append(Path.Combine(source, ElementInfo.TableFile)))
        {
            written.Add(Path.Combine(output, Path.GetRelativePath(source, file)));
            Output.Copy(file, written[^1]);
        }
        Output.Prune(output, written);

        void Write(string name, byte[] content)
        {
            written.Add(Path.Combine(output, name));
            Output.Write(written[^1], content);
        }
    }

    /// <summary>The levels that have no file of their own, and the special variants of the map's hard levels.</summary>
    private static IEnumerable<(string Name, XElement File)> Entries(LevelSet set, List<BuiltLevel> levels)
    {
        foreach (var level in levels)
        {
            if (!level.IsHandMade)
                yield return (level.Slot.FileName, level.File);
            if (level.IsHard && set == LevelSet.Normal)
                yield return (level.Slot.FileName + LevelSet.SpecialSuffix, level.SpecialVariant());
        }
    }

    private static byte[] Bundle(IEnumerable<(string Name, XElement File)> levels)
    {
        var bytes = new MemoryStream();
        using (var bundle = new ZipArchive(bytes, ZipArchiveMode.Create))
        {
            foreach (var (name, file) in levels)
            {
                var entry = bundle.CreateEntry(name + ".xml");
                entry.LastWriteTime = s_entryTime;
                using var text = entry.Open();
                text.Write(Encoding.UTF8.GetBytes(file.ToString()));
            }
        }
        return bytes.ToArray();
    }
}
