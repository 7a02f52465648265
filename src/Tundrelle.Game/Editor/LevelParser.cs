namespace Tundrelle.Game.Editor;

/// <summary>Sorts level files into folders of twenty: levels 1 to 20 go to "1", 21 to 40 to "2".</summary>
public static class LevelParser
{
    private const int GroupSize = 20;

    /// <returns>Null unless the file is a regular level or its "_SPL" variant.</returns>
    public static int? GroupOf(string fileName)
    {
        string part = fileName.Split('.')[0].Split('-').ElementAtOrDefault(1) ?? "";
        return LevelName.Parse(part) is { Number: > 0 and int number } name && (name.Suffix.Length == 0 || name.Suffix.Contains("_SPL", StringComparison.Ordinal))
            ? (number - 1) / GroupSize + 1
            : null;
    }

    /// <returns>How many files were copied.</returns>
    public static int ParseAndSaveFiles(string sourceFolder, string destpath)
    {
        int copied = 0;
        foreach (var file in new DirectoryInfo(sourceFolder).GetFiles("*.xml"))
        {
            if (GroupOf(file.Name) is not { } group)
                continue;
            var folder = Directory.CreateDirectory(Path.Combine(destpath, $"{group}"));
            file.CopyTo(Path.Combine(folder.FullName, file.Name), overwrite: true);
            copied++;
        }
        return copied;
    }
}
