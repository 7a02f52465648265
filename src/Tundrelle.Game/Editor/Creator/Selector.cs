using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Files;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Screens.Menu;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Editor.Creator;

/// <summary>What both level selectors have in common: a name between "Pre" and "Next", and the ways to the editor and into the level.</summary>
public abstract class Selector : CreatorWindow
{
    private const float Width = 400;

    private (LevelName? Name, string? Fault) _checked = (null, LevelName.Rule);

    /// <summary>The text of the level field.</summary>
    protected string Typed { get; set; } = "";

    protected abstract float Height { get; }

    protected abstract int MaxLength { get; }

    /// <summary>The level that the controls name; null when they name none.</summary>
    protected abstract LevelName? Named { get; }

    protected static bool IsOnMenu => StackManager.instance.PeekScreenName() == MainScene.ScreenName;

    /// <summary>A level is on top and waits for a move. A start closes the input gate, so a double click starts only once.</summary>
    protected static bool CanRestart => PlayersTurn.IsNow;

    /// <summary>Why the named level cannot be played; null when it can.</summary>
    private string? Fault => (_checked.Name == Named ? _checked : _checked = (Named, FaultOf(Named))).Fault;

    protected sealed override void Draw(Gui gui)
    {
        var before = Named;
        gui.Panel("Level Selector", Beside(gui, new(Width, Height)), () =>
        {
            gui.Heading("Level Selector");
            gui.Row(() => DrawNumber(gui));
            DrawOptions(gui);
            gui.Row(() => DrawActions(gui));
            gui.Text(Fault ?? Named!.FileName, Fault is null ? Tone.Good : Tone.Warning);
        });
        // A running level keeps its number until another one starts.
        if (IsOnMenu && Named is { } name && name != before)
            LevelName.Chosen = name;
    }

    protected virtual void DrawOptions(Gui gui) { }

    protected abstract void Step(int levels);

    /// <summary>Starts the named level from the menu, or in place of the running one.</summary>
    /// <returns>Whether it started.</returns>
    protected virtual bool Play()
    {
        bool isFromMenu = IsOnMenu;
        if (Fault is not null || !isFromMenu && !CanRestart)
            return false;
        LevelName.Chosen = Named!;
        if (!LevelLauncher.PlayEdited())
            return false;
        if (isFromMenu)
            Close();
        return true;
    }

    private static string? FaultOf(LevelName? name)
    {
        if (name is null)
            return LevelName.Rule;
        try
        {
            return LocalLevels.Read(name) is { } text
                ? LevelFiles.FaultOf(text, name.FileName)
                : $"{name.FileName} is not on this device. Save it in the editor, or download it.";
        }
        catch (LevelDocumentException error)
        {
            return error.Message;
        }
    }

    private void DrawNumber(Gui gui)
    {
        if (gui.Button("Pre", isEnabled: IsOnMenu || CanRestart))
            Step(-1);
        Typed = gui.TextField("#Level", Typed, new(MaxLength, Width: 150)) ?? Typed;
        if (gui.Button("Next", isEnabled: IsOnMenu || CanRestart))
            Step(1);
    }

    private void DrawActions(Gui gui)
    {
        if (gui.Button("Play", ButtonLook.Primary, Fault is null && (IsOnMenu || CanRestart), Icon.Of("ui/icon_play")))
            Play();
        if (gui.Button("Edit", isEnabled: Named is not null))
            Edit(Named!);
        if (gui.Button("Close"))
            Close();
    }

    /// <summary>Opens the input gate first: the popups that would do so are destroyed with the scene.</summary>
    private static void Edit(LevelName name)
    {
        GamePlayUI.instance.ResetLevel();
        PlayState.isPowerInUse = false;
        InputController.instance.EnableInput();
        GameEditor.Open(name);
    }
}
