using System.IO.Compression;
using System.Text;
using Tundrelle.Engine;
using Tundrelle.Engine.Storage;
using Tundrelle.Game;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Replays;
using Tundrelle.Levels.Lines;
using Tundrelle.Play.Games;

namespace Tundrelle.Play.Damage;

/// <summary>A damaged level file is refused with a message, or it is a level that can be played.</summary>
internal static class DamagedLevel
{
    private const int Moves = 4;

    private static readonly Lazy<string[]> s_levels = new(static () =>
    {
        var files = ShippedContent.All.Files;
        var shipped = LevelSet.All.SelectMany(set => TextsOf(new LevelBundle(files, set.Bundle)));
        return [.. shipped, .. LevelChoice.SamplePaths(files).Select(path => files.ReadText(path)!)];
    });

    /// <summary>The text of a shipped level.</summary>
    public static string AnyText(Chance chance) => chance.Pick(s_levels.Value);

    /// <returns>What went wrong, or null.</returns>
    public static string? Try(ulong seed)
    {
        var chance = new Chance(seed);
        string text = new Spoiler(chance).Spoil(AnyText(chance));
        if (chance.Range(0, 50) == 0)
            text = ThroughBundle(text, new Spoiler(chance));
        return Play(text, seed) is { } fault ? $"{fault}\n{Save(seed, text)}" : null;
    }

    /// <summary>Plays a few moves of a level, unless the game refuses it with a message.</summary>
    /// <returns>What went wrong, or null.</returns>
    public static string? Play(string text, ulong seed)
    {
        LevelChoice level;
        try
        {
            level = LevelChoice.Read("damaged", 1, text, "damaged.xml");
        }
        catch (LevelDocumentException)
        {
            return null;
        }
        var game = new LevelGame(level, seed);
        while (game.Moves < Moves && !game.IsOver && LevelWatch.IsOpen && SimplePlayer.Choose(game.Board) is { } move)
        {
            if (!game.Move(move))
                return "the board does not come to rest";
        }
        return game.Problems.Find(static problem => problem.StartsWith("error", StringComparison.Ordinal));
    }

    /// <summary>Keeps the text for whoever looks into the fault.</summary>
    public static string Save(ulong seed, string text)
    {
        string file = Path.Combine(Path.GetTempPath(), $"damaged-{seed}.xml");
        File.WriteAllText(file, text);
        return $"The level: {file}";
    }

    private static IEnumerable<string> TextsOf(LevelBundle bundle)
        => bundle.Names.Order(StringComparer.Ordinal).Where(static (_, index) => index % 40 == 0).Select(name => bundle.ReadText(name)!);

    /// <summary>Packs the level as the content build does, damages the archive, and reads it back. What is refused becomes an empty text.</summary>
    private static string ThroughBundle(string text, Spoiler spoiler)
    {
        string folder = Directory.CreateTempSubdirectory("damage").FullName;
        try
        {
            using (var archive = ZipFile.Open(Path.Combine(folder, "levels.zip"), ZipArchiveMode.Create))
            using (var entry = archive.CreateEntry("Level-1.xml").Open())
                entry.Write(Encoding.UTF8.GetBytes(text));
            string file = Path.Combine(folder, "levels.zip");
            File.WriteAllBytes(file, spoiler.Spoil(File.ReadAllBytes(file)));
            return new LevelBundle(new ResourceLibrary(folder), "levels").ReadText("Level-1") ?? "";
        }
        catch (LevelDocumentException)
        {
            return "";
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }
}
