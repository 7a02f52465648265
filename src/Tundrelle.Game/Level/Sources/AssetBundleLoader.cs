using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Level.Sources;

/// <summary>
/// The level files that ship with the game, in one folder for each kind. Each is read once, however many games are played.
/// </summary>
public static class AssetBundleLoader
{
    private const string NormalLevels = "level-normal";
    private const string EventLevels = "level-event";
    private const string ThemeLevels = "level-theme";

    /// <param name="levelName">The file's name without extension, as in Level-12_SPL.</param>
    /// <returns>None when there is no such file.</returns>
    /// <exception cref="LevelDocumentException">The file is damaged.</exception>
    public static LevelDocument? LoadNormalLevel(string levelName) => Load(NormalLevels, levelName);

    /// <summary>A level of a level tournament.</summary>
    /// <inheritdoc cref="LoadNormalLevel"/>
    public static LevelDocument? LoadEventLevel(string levelName) => Load(EventLevels, levelName);

    /// <summary>A level of a special episode.</summary>
    /// <inheritdoc cref="LoadNormalLevel"/>
    public static LevelDocument? LoadThemeLevel(string levelName) => Load(ThemeLevels, levelName);

    private static LevelDocument? Load(string folder, string levelName)
        => World.Current.Content.Files.Parsed<LevelDocument>($"{folder}/{levelName}", LevelDocument.Read);
}
