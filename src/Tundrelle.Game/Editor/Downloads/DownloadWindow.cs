using Tundrelle.Engine.Input;
using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Creator;
using Tundrelle.Game.Editor.Files;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Editor.Downloads;

/// <summary>A window that copies levels from the test server. Closing it, even with the back key, ends the copying.</summary>
public abstract class DownloadWindow(string title) : CreatorWindow, IEveryTick
{
    private protected LevelDownloads Downloads => field ??= new(this);

    /// <summary>There is a server, and nothing is being copied.</summary>
    protected bool CanStart => EditorSettings.LevelLocation is not null && !Downloads.IsRunning;

    public void Tick()
    {
        if (World.Input.WasPressed(Key.Escape))
            Close();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        // The back key must not reach the game's windows behind this one.
        InputController.instance.HoldBackKey(this, true);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        InputController.instance.HoldBackKey(this, false);
    }

    protected sealed override void Draw(Gui gui) => gui.Dialog(title, () =>
    {
        if (EditorSettings.LevelLocation is { } server)
            gui.Text($"From {server}. Your own files of the same names are replaced.", Tone.Faint);
        else
            gui.Text("The settings name no HTTPS address of a test server (LevelEditor.LevelLocation).", Tone.Warning);
        DrawControls(gui);
    });

    protected abstract void DrawControls(Gui gui);
}
