using Tundrelle.Game.Editor.Creator;
using Tundrelle.Game.Editor.Quality;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Start;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Editor;

/// <summary>Switches creator mode on by its preference, and adds the designers' and the testers' tools to the main scene.</summary>
internal static class CreatorManager
{
    public static void AddTo(World world) => world.SceneLoaded += scene =>
    {
        if (scene == "LoadingScene")
            GameEditor.withCreator |= world.Preferences.GetString("isWithCreator", "false") == "true";
        else if (scene == LoadingScreen.NextScene)
            AddTools();
    };

    /// <summary>Adds a component to the canvas, on an object that bears the name of its class.</summary>
    public static T Add<T>() where T : Component, new()
        => new SceneObject(World.Current, typeof(T).Name, GameUIController.instance.UICanvas).Add<T>();

    private static void AddTools()
    {
        if (GameEditor.withCreator)
        {
            Add<CreatorUI>();
            LevelScreenEvents.Current.PreviewSource = PreviewFromEditorFolder;
        }
        if (!Constants.AccurcyTesting)
            return;
        Add<AccuracyCheckBtn>();
        Add<LevelEventLoader>();
    }

    /// <summary>While the editor loads from the server or from the shipped levels, the booster screen shows the goals of that level.</summary>
    private static bool PreviewFromEditorFolder(Action<LoadedLevel?> show)
    {
        if (GameEditor.Folder.localPath)
            return false;
        var name = LevelName.Of(UserProfile.CurrentLevel);
        GameEditor.Folder.Load(name, result => show(result.Draft is { } draft ? new(draft.Level, nameof(LevelType.Regular), name.BundleName) : null));
        return true;
    }
}
