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

    protected override void Draw(Gui gui)
    {
        foreach (var window in Editor.OpenedFrom(Title))
        {
            gui.Row(() =>
            {
                if (window.Icon is { } icon)
                    gui.Picture(icon);
                gui.Text(window.Title);
                gui.Text(window.Hint, Tone.Faint);
            });
        }
    }
}
