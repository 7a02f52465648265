using Tundrelle.Engine.Binding;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Menu;

public sealed partial class MainScene
{
    private const float PlayDelay = 0.5f;
    private const float LevelLoadTime = 0.7f;
    private const float MapLoadTime = 2;

    /// <summary>The longest that Play waits for the game to load, in seconds.</summary>
    private const float LongestWait = 7;
    private const float LoadedAnywayDelay = 10;

    private bool IsFirstPlay => UserProfile.lastUnlokedLevel == 1 && World.Preferences.GetInt(StoredKeys.Level1PlayedFirstTime) == 0;

    /// <summary>The very first play opens level 1, every later one the map.</summary>
    [Bound]
    public void OnPlayButtonPressed()
    {
        if (GameMode.withCreator)
        {
            InputController.instance.EnableInput();
            (DoEnablePlayButton, PlayButtonPressed) = (true, false);
        }
        if (InputController.canInput && DoEnablePlayButton && !PlayButtonPressed)
            Start(StartPlaying());
    }

    public void CheckIfGameLoaded() => isGameLoaded = true;

    private IEnumerator<Wait> StartPlaying()
    {
        State.IsPlayButtonPressed = PlayButtonPressed = true;
        GameUIController.instance.OnButtonTap(World.Pointer.Clicked);
        Object.GetBelow<MenuGirl>()?.Cheer();
        // The input gate stays closed until the next loading screen has gone.
        InputController.instance.DisableInput();
        if (!isGameLoaded)
        {
            loadingScreen?.Active = true;
            GameUIController.instance.Later(LoadedAnywayDelay, CheckIfGameLoaded);
            double end = World.RealTime + LongestWait;
            yield return Wait.Until(() => isGameLoaded || World.RealTime >= end);
        }
        InputController.instance.DisableInputForDelay(LongestWait);
        yield return Wait.Seconds(PlayDelay);
        if (GameMode.TakesShortPath)
        {
            OpenEditedLevel();
            yield break;
        }
        if (IsFirstPlay && World.Shared<MenuEvents>().FirstPlay?.Invoke() is { } window)
        {
            // It covers the menu if Play came before the game was loaded.
            loadingScreen?.Active = false;
            InputController.instance.EnableInput();
            yield return Wait.Until(() => !StackManager.instance.GameWindowStack.Contains(window));
        }
        if (!OpenFirstLevel())
            OpenMap();
    }

    /// <summary>Choosing a level in the designers' tools has made it the current one.</summary>
    private void OpenEditedLevel()
    {
        if (UserProfile.LevelName.Length == 0)
            UserProfile.LevelName = $"{UserProfile.CurrentLevel}";
        if (LevelLauncher.PlayEdited())
            return;
        loadingScreen?.Active = false;
        InputController.instance.EnableInput();
        World.Shared<MenuEvents>().OnEditedLevelRefused();
    }

    private bool OpenFirstLevel()
    {
        if (!IsFirstPlay)
            return false;
        World.Preferences.SetInt(StoredKeys.Level1PlayedFirstTime, 1);
        World.Preferences.SetInt(StoredKeys.FirstLaunchLevelPlay, 0);
        return LevelLauncher.Play(1, LevelLoadTime);
    }

    private void OpenMap()
    {
        World.Preferences.SetInt(StoredKeys.FirstLaunchLevelPlay, 1);
        StackManager.instance.SpawnUIScreen(EpisodeScreenManager.ScreenName, doRequireLoading: true, MapLoadTime);
    }
}
