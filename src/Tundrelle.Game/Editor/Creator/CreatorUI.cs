using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Downloads;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Menu;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Editor.Creator;

/// <summary>The tab at the edge of the game from which designers open their windows, one at a time.</summary>
public sealed class CreatorUI : GuiScreen
{
    /// <summary>How far the tab moves down during a level.</summary>
    private const float LevelOffset = 75;

    private CreatorWindow? _window;

    public bool isTabOpened { get; private set; }

    protected override void OnCreate() => World.Shared<MenuEvents>().EditedLevelRefused += OnBtnLevelSelectorPressed;

    protected override void OnDestroy() => World.Shared<MenuEvents>().EditedLevelRefused -= OnBtnLevelSelectorPressed;

    protected override void OnEnable()
    {
        base.OnEnable();
        GameEditor.enableSortFlow = true;
    }

    protected override void OnFirstFrame()
    {
        if (GameEditor.IsPlayWanted)
            Start(PlayEditedLevel());
    }

    protected override void Draw(Gui gui)
    {
        if (_window is { IsDestroyed: false })
            return;
        var size = isTabOpened ? new Vector2(290, 132) : new Vector2(122, 52);
        gui.Panel(nameof(CreatorUI), CreatorWindow.Beside(gui, size, GamePlayUI.instance.Object.Active ? LevelOffset : 0), () =>
        {
            bool showsButtons = isTabOpened;
            if (gui.Button(isTabOpened ? "Creator <" : "Creator >", isEnabled: MainScene.isGameLoaded))
                isTabOpened = !isTabOpened;
            if (showsButtons)
                DrawButtons(gui);
        });
    }

    private IEnumerator<Wait> PlayEditedLevel()
    {
        GameEditor.IsPlayWanted = false;
        yield return Wait.Until(static () => MainScene.isGameLoaded && StackManager.instance.PeekScreenName() == MainScene.ScreenName);
        World.FindComponent<MainScene>()!.OnPlayButtonPressed();
    }

    private void DrawButtons(Gui gui)
    {
        gui.Row(() =>
        {
            if (gui.Button("Select Level", ButtonLook.Primary))
                OnBtnLevelSelectorPressed();
            if (gui.Button("Replace Levels"))
                Open<LevelManager>();
        });
        gui.Row(() =>
        {
            if (gui.Button("Old Selector"))
                Open<GUIDisplay>();
            if (gui.Button("Update Levels"))
                Open<CopyLevels>();
        });
    }

    private void OnBtnLevelSelectorPressed() => Open<LevelSelector>();

    private void Open<T>() where T : CreatorWindow, new()
    {
        if (_window is { IsDestroyed: false })
            _window.Object.DestroyNow();
        (_window, isTabOpened) = (CreatorManager.Add<T>(), false);
    }
}
