using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Files;

namespace Tundrelle.Game.Editor.Windows;

/// <summary>Chooses the folder that the next load reads from.</summary>
public sealed class PersonWindow : EditorWindow
{
    public override string Title => "Person";

    public override IEnumerable<string> OpenedFrom => [Titles.Main];

    public override int Order => 70;

    public override string Hint => "Path Of Levels : where Load, Pre and Next read from. Save always writes to this device.";

    protected override void Draw(Gui gui)
    {
        gui.Heading("On this device");
        Offer(gui, LevelFolder.Local, "your saved files; a missing one opens the empty level");
        Offer(gui, LevelFolder.Resource, "the levels that ship with the game");
        Offer(gui, LevelFolder.LocalOrResource, "your file if there is one");
        gui.Heading("On the designers' server");
        if (EditorSettings.Get("Server").Length == 0)
            gui.Text("The settings name no server (LevelEditor.Server).", Tone.Warning);
        foreach (string designer in EditorSettings.Designers.Append("Other").Distinct())
            gui.Scope("Server", () => Offer(gui, new LevelFolder(designer), ""));
        if (gui.Button("Reset", ButtonLook.Danger))
            GameEditor.Folder = LevelFolder.Local;
    }

    private static void Offer(Gui gui, LevelFolder folder, string meaning) => gui.Row(() =>
    {
        if (gui.Choice(folder.Name, GameEditor.Folder == folder))
            GameEditor.Folder = folder;
        gui.Text(meaning, Tone.Faint);
    });
}
