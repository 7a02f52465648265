namespace Tundrelle.Content;

/// <summary>Passes on the folders that the game reads as they are: templates, levels, texts, fonts and so on.</summary>
static class CopyStep
{
    static readonly string[] BuiltByOtherSteps = ["art", "sounds"];

    public static int Run(string source, string output)
    {
        var folders = Directory.GetDirectories(source).Select(folder => Path.GetFileName(folder)!)
            .Except(BuiltByOtherSteps).ToHashSet();
        foreach (var folder in folders)
            Mirror(Path.Combine(source, folder), Path.Combine(output, folder));
        RemoveDropped(output, folders);
        return 0;
    }

    static void Mirror(string source, string output)
    {
        var copies = new HashSet<string>();
        foreach (var file in Directory.EnumerateFiles(source, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(output, Path.GetRelativePath(source, file));
            Output.Copy(file, copy);
            copies.Add(copy);
        }
        Output.Prune(output, copies);
    }

    static void RemoveDropped(string output, HashSet<string> folders)
    {
        if (!Directory.Exists(output))
            return;
        foreach (var folder in Directory.GetDirectories(output))
            if (!folders.Contains(Path.GetFileName(folder)) && !BuiltByOtherSteps.Contains(Path.GetFileName(folder)))
                Directory.Delete(folder, recursive: true);
    }
}
