using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Windows;

namespace Tundrelle.Game.Editor.Rules;

/// <summary>The menu of the special objects' rules.</summary>
public sealed class ExtraWindow : EditorWindow
{
    public override string Title => Titles.Extras;

    public override IEnumerable<string> OpenedFrom => [Titles.Main];

    public override int Order => 50;

    public override string Hint => "The rules of the special objects.";

    public override bool IsMenu => true;

    protected override void Draw(Gui gui) => gui.Table("Windows", ["", ""], Editor.OpenedFrom(Title), static window => window.Title, window =>
    {
        gui.Scope("Open", () =>
        {
            if (gui.Button(window.Title, icon: window.Icon))
                Editor.Show(window.Title);
        });
        gui.Text(window.Hint, Tone.Faint);
    });
}
