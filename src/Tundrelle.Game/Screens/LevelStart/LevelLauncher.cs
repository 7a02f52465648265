using Tundrelle.Game.Board;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Reading;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.LevelStart;

/// <summary>Opens the level screen with a level: in the game for a life, or alone, without lives or map, for tools and level designers.</summary>
public static class LevelLauncher
{
    private const float LoadTime = 1.5f;
    private const float EditedLoadTime = 0.7f;

    private sealed class Shared
    {
        public bool IsAlone;

        /// <summary>The level given from outside, such as by a file on the command line; kept for replays.</summary>
        public LoadedLevel? Given;
    }

    /// <summary>The running level was started alone: it costs no life, and its result leads straight to a level.</summary>
    public static bool IsAlone => State.IsAlone;

    /// <summary>The running level was given from outside, so no other follows it.</summary>
    public static bool IsGiven => State is { IsAlone: true, Given: not null };

    private static Shared State => World.Current.Shared<Shared>();

    /// <summary>Takes a life and opens a level over the screen that is on top.</summary>
    /// <param name="loadTime">Seconds of loading screen.</param>
    /// <returns>False, with nothing changed, when that level is missing or cannot be played.</returns>
    public static bool Play(int level, float loadTime = LoadTime)
    {
        if (Load(level) is not { } loaded)
            return false;
        Play(loaded, loadTime);
        return true;
    }

    /// <summary>Opens the level chosen in the designers' tools, over the menu or in place of the running one. It costs no life.</summary>
    /// <inheritdoc cref="PlayAlone(int)"/>
    public static bool PlayEdited()
    {
        if (Playable(LevelFiles.GetLevelXML) is not { } level)
            return false;
        // A level that was started alone has no menu below it, so the one in its place is alone too.
        State.Given = null;
        GamePlayUI.instance.ResetLevel();
        // The level screen resets itself when it is enabled.
        GamePlayUI.instance.Object.Active = false;
        Open(level, EditedLoadTime);
        return true;
    }

    /// <summary>Closes all windows and starts a level of the game.</summary>
    /// <returns>False, with nothing changed, when that level is missing or cannot be played.</returns>
    public static bool PlayAlone(int level) => OpenAlone(LoadAlone(level), given: null);

    /// <summary>Closes all windows and starts a level that is loaded already.</summary>
    /// <inheritdoc cref="PlayAlone(int)"/>
    public static bool PlayAlone(LoadedLevel level) => OpenAlone(Playable(() => level), given: level);

    /// <summary>Starts the last unlocked level, or the highest playable level below it.</summary>
    public static void PlayNextAlone()
    {
        for (int level = UserProfile.lastUnlokedLevel; level > 0 && !PlayAlone(level); level--) { }
    }

    /// <summary>Restarts the current level; after several failures an easier variant may be loaded.</summary>
    public static void PlayAgainAlone() => OpenAlone(State.Given ?? LoadAlone(UserProfile.CurrentLevel), State.Given);

    /// <summary>Makes a level the current one and loads it for a new attempt; null, with nothing changed, when it cannot be played.</summary>
    internal static LoadedLevel? Load(int level) => Load(level, LevelFiles.GetLevelXML);

    private static LoadedLevel? Load(int level, Func<LoadedLevel?> find)
    {
        int before = UserProfile.CurrentLevel;
        UserProfile.CurrentLevel = level;
        var loaded = Playable(find);
        if (loaded is null)
            UserProfile.CurrentLevel = before;
        return loaded;
    }

    /// <summary>Takes a life and opens a level that is loaded already.</summary>
    /// <returns>Its session, which takes the boosters.</returns>
    internal static GameProcess Play(LoadedLevel level, float loadTime = LoadTime)
    {
        State.IsAlone = false;
        bool isFree = LifeController.instance.HasInfiniteLives;
        LifeController.instance.ReduceLife();
        var session = Open(level, loadTime);
        session.ReturnsLife = !isFree;
        return session;
    }

    /// <summary>Logs why a level cannot be played, and returns null for it.</summary>
    internal static LoadedLevel? Playable(Func<LoadedLevel?> find)
    {
        try
        {
            var level = find();
            if (level is not null)
                LevelSupport.Check(level.Document, level.LevelName);
            return level;
        }
        catch (LevelDocumentException error)
        {
            World.Current.Log.Error(error.Message);
            return null;
        }
    }

    /// <summary>Designers get their own file of that number or, where they have none, the game's level.</summary>
    private static LoadedLevel? LoadAlone(int level)
    {
        if (!GameMode.withCreator)
            return Load(level);
        UserProfile.LevelName = $"{level}";
        return Load(level, () => LevelFiles.GetLevelXML() ?? LevelFiles.CheckAndLoadLevel(level, LevelType.Regular));
    }

    private static bool OpenAlone(LoadedLevel? level, LoadedLevel? given)
    {
        if (level is null)
            return false;
        GamePlayUI.instance.ResetLevel();
        CloseWindows();
        Open(level, LoadTime);
        (State.IsAlone, State.Given) = (true, given);
        return true;
    }

    private static GameProcess Open(LoadedLevel level, float loadTime)
    {
        GamePlayUI.instance.ResetLevel();
        StackManager.instance.SpawnUIScreen("GamePlay", doRequireLoading: true, loadTime);
        GamePlayUI.instance.Play(level);
        return GameProcess.instance!;
    }

    private static void CloseWindows()
    {
        while (StackManager.instance.PopScreeen() is { } window)
        {
            if (StackManager.instance.GetPrespawnedScreenData(window) is not null)
                window.Active = false;
            else if (!window.OnWindowDepawned())
                window.Destroy();
        }
    }
}
