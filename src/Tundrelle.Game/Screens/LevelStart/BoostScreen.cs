using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Reading;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.LevelStart;

/// <summary>Opens the level screen with a level on it, whatever windows are open.</summary>
public static class BoostScreen
{
    private const float LoadTime = 1.5f;

    private sealed class Shared
    {
        /// <summary>A level that does not come from the game's own files.</summary>
        public LoadedLevel? Given;
    }

    /// <summary>Starts the level that the player has come to, or the last one that there is.</summary>
    public static void StartNext()
    {
        for (int level = UserProfile.lastUnlokedLevel; level > 0 && !StartGame(level); level--) { }
    }

    /// <summary>Starts a level of the game.</summary>
    /// <returns>False, with everything as it was, when there is none of that number that can be played.</returns>
    public static bool StartGame(int level)
    {
        int before = UserProfile.CurrentLevel;
        UserProfile.CurrentLevel = level;
        if (Open(LevelFiles.GetLevelXML, given: null))
            return true;
        UserProfile.CurrentLevel = before;
        return false;
    }

    /// <summary>Starts a level from a file of its own.</summary>
    /// <inheritdoc cref="StartGame(int)"/>
    public static bool StartGame(LoadedLevel level) => Open(() => level, given: level);

    /// <summary>Starts the current level anew; after several failures it may be an easier variant.</summary>
    public static void StartAgain()
    {
        var given = World.Current.Shared<Shared>().Given;
        Open(() => given ?? LevelFiles.GetLevelXML(), given);
    }

    private static bool Open(Func<LoadedLevel?> find, LoadedLevel? given)
    {
        if (Playable(find) is not { } level)
            return false;
        World.Current.Shared<Shared>().Given = given;
        CloseWindows();
        StackManager.instance.SpawnUIScreen("GamePlay", doRequireLoading: true, LoadTime);
        GamePlayUI.instance.Play(level);
        return true;
    }

    private static LoadedLevel? Playable(Func<LoadedLevel?> find)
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

    private static void CloseWindows()
    {
        GamePlayUI.instance.ResetLevel();
        while (StackManager.instance.PopScreeen() is { } window)
        {
            if (StackManager.instance.GetPrespawnedScreenData(window) is not null)
                window.Active = false;
            else if (!window.OnWindowDepawned())
                window.Destroy();
        }
    }
}
