using Tundrelle.Engine.Binding;

namespace Tundrelle.Game.Ui.Stack;

public sealed partial class StackManager
{
    private const float BackPause = 0.5f;
    private const float MapLoadTime = 1;

    /// <summary>Closes the top window, if it may close. The back key and all close buttons lead here.</summary>
    /// <param name="ignoreInput">Also while the input gate is shut: for the window's own buttons.</param>
    [Bound]
    public void OnBackButtonPressed(bool ignoreInput)
    {
        if (!ignoreInput && !InputController.canInput)
            return;
        InputController.instance.DisableInputForDelay(BackPause);
        if (PeekScreen() is not { } window)
            return;
        if (GetPrespawnedScreenData(window) is { isScreen: true })
            LeaveScreen(window);
        else
            CloseWindow(window);
    }

    /// <summary>Uncovers the screen below. The main menu stays and asks whether to leave the game.</summary>
    private void LeaveScreen(SceneObject screen)
    {
        if (screen.Get<INavigationController>()?.OnBackButton() != true)
            return;
        if (screen.Name == "MainMenu")
        {
            Open("QuitConfirm-Game", null);
            return;
        }
        PopScreeen();
        bool removesItself = screen.OnWindowDepawned();
        if (PeekScreen() is { } below)
            Show(below);
        invokeScreenStatusMethod(false, screen.Name);
        if (!removesItself)
            screen.Active = false;
    }

    private void CloseWindow(SceneObject window)
    {
        if (window.Get<INavigationController>()?.OnBackButton() == false)
            return;
        PopScreeen();
        bool removesItself = window.OnWindowDepawned();
        invokeScreenStatusMethod(false, window.Name);
        if (PeekScreenName() != "EpisodeScreen")
            GoOnAfter(window.Name);
        if (removesItself)
            return;
        if (GetPrespawnedScreenData(window) is null)
            window.Destroy();
        else
            window.Active = false;
    }

    /// <summary>Some windows take others with them.</summary>
    private void GoOnAfter(string closed)
    {
        switch (closed)
        {
            case "LevelComplete" or "LevelFail" or "LevelTournament_5_LevelFailed" or "LevelTournament_10_LevelFailed"
                or "LevelTournament_10_LevelComplete":
                PopScreeen()?.Active = false;
                foreach (string start in (ReadOnlySpan<string>)["BoostScreen", "LevelTournament_5_Boost", "LevelTournament_10_Boost"])
                {
                    if (PeekScreenName() == start)
                        PopScreeen()!.Active = false;
                }
                Open("EpisodeScreen", MapLoadTime);
                break;
            case "Spin_Reward" when PeekScreenName() == "SpinScreen":
            case "DouobleDailyRewards":
                PopScreeen()?.Destroy();
                break;
        }
    }
}
