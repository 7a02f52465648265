using System.Text;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Files;

/// <summary>The designer's level files in the data folder.</summary>
public static class LocalLevels
{
    private static readonly string[] s_variants = ["_1", "_SP", "_SPL", "_MP", "_EM", "_M", "_H"];

    public static bool fileExists(LevelName name) => World.Current.Store.Exists(name.FileName);

    /// <returns>Null when there is no such file.</returns>
    /// <exception cref="LevelDocumentException">The file cannot be read.</exception>
    public static string? Read(LevelName name)
    {
        try
        {
            return World.Current.Store.Read(name.FileName) is { } bytes ? TextOf(bytes) : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new LevelDocumentException(name.FileName, "", 0, 0, error.Message, error);
        }
    }

    /// <summary>Waits for the disk.</summary>
    /// <returns>Whether the file holds the text now.</returns>
    public static bool Write(LevelName name, string text, bool withByteOrderMark = false)
    {
        var store = World.Current.Store;
        try
        {
            store.Write(name.FileName, Encoding.UTF8.GetBytes(withByteOrderMark ? '\uFEFF' + text : text));
            store.Flush();
            return Read(name) == text;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or LevelDocumentException)
        {
            return false;
        }
    }

    /// <summary>
    /// Gives a level's star targets to those of its variants that exist. Only a plain number has variants: "Castle_1" is a level of its own.
    /// </summary>
    /// <returns>What went wrong, one line for each variant that was skipped.</returns>
    public static List<string> CopyStars(LevelName name, IReadOnlyList<int> stars)
    {
        List<string> skipped = [];
        if (name.Number is null || name.Suffix.Length > 0)
            return skipped;
        foreach (var variant in s_variants.Select(suffix => LevelName.Parse(name.Text + suffix)).OfType<LevelName>())
        {
            try
            {
                if (Read(variant) is not { } text)
                    continue;
                var level = LevelDocument.Read(text, variant.FileName);
                if (!Write(variant, (level with { Limits = level.Limits with { Stars = stars } }).WriteOver(text)))
                    skipped.Add($"{variant.FileName} could not be written.");
            }
            catch (LevelDocumentException error)
            {
                skipped.Add(error.Message);
            }
        }
        return skipped;
    }

    /// <summary>The text of a file or a download, without a byte-order mark.</summary>
    public static string TextOf(byte[] bytes) => Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF');
}
