using Tundrelle.Game.Editor.Controls;

namespace Tundrelle.Game.Editor.Windows;

/// <summary>Tiles to choose from what a click on the grid paints. Nothing is chosen at first.</summary>
public sealed class Palette(Func<int, string> nameOf, Func<int, Icon> iconOf)
{
    public int? Chosen { get; set; }

    public void Draw(Gui gui, IEnumerable<int> codes) => gui.Row(() =>
    {
        foreach (int code in codes)
        {
            if (gui.Tile(nameOf(code), $"{code}", iconOf(code), code == Chosen))
                Chosen = code;
        }
    });
}
