using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Level.Sources;

/// <summary>The level files that ship with the game, in one <see cref="LevelBundle"/> for each kind.</summary>
public static class AssetBundleLoader
{
    public const string NormalLevels = "level-normal";
    public const string EventLevels = "level-event";
    public const string ThemeLevels = "level-theme";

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

    private static LevelDocument? Load(string bundle, string levelName) => new LevelBundle(World.Current.Content.Files, bundle).Load(levelName);
}
