namespace Tundrelle.Content;

/// <summary>Copies the folders that the game reads unchanged: templates, texts, fonts and so on, without the notes for developers.</summary>
internal static class CopyStep
{
    private static readonly string[] s_builtByOtherSteps = ["art", HouseAds.HouseAdStep.Folder, "levels", "sounds", "videos"];

    public static int Run(string source, string output)
    {
        var folders = Directory.GetDirectories(source).Select(folder => Path.GetFileName(folder)!)
            .Except(s_builtByOtherSteps).ToList();
        foreach (string folder in folders)
            Mirror(Path.Combine(source, folder), Path.Combine(output, folder));
        Output.KeepFolders(output, [.. folders, .. s_builtByOtherSteps]);
        return 0;
    }

    private static void Mirror(string source, string output)
    {
        var copies = new HashSet<string>();
        foreach (string file in Directory.EnumerateFiles(source, "*", SearchOption.AllDirectories).Where(static file => Path.GetFileName(file) != "README.md"))
        {
            string copy = Path.Combine(output, Path.GetRelativePath(source, file));
            Output.Copy(file, copy);
            copies.Add(copy);
        }
        Output.Prune(output, copies);
    }
}
