namespace Tundrelle.Engine.Storage;

/// <summary>The built content of the game: the folder "content" beside the program, or among the resources of a macOS app bundle.</summary>
public static class ContentRoot
{
    public static string Folder { get; } = new[] { "content", "../Resources/content" }
        .Select(static folder => Path.GetFullPath(folder, AppContext.BaseDirectory)).FirstOrDefault(Directory.Exists)
        ?? Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>The full path of a built file, such as <c>ContentRoot.File("templates/Common.xml")</c>.</summary>
    public static string File(string path) => Path.Combine(Folder, path);
}
