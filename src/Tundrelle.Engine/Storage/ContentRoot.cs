namespace Tundrelle.Engine.Storage;

/// <summary>The built content of the game: the folder "content" beside the program.</summary>
public static class ContentRoot
{
    public static string Folder { get; } = Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>The full path of a built file, such as <c>ContentRoot.File("templates/Common.xml")</c>.</summary>
    public static string File(string path) => Path.Combine(Folder, path);
}
