using Tundrelle.Game.Editor.Controls;

namespace Tundrelle.Game.Editor.Windows;

/// <summary>Tiles that choose what a click on the grid paints. Nothing is chosen at first.</summary>
public sealed class Palette(Func<int, string> nameOf, Func<int, Icon> iconOf)
{
    private readonly Dictionary<int, (string Name, string Badge, Icon Icon)> _tiles = [];

    public int? Chosen { get; set; }

    public void Draw(Gui gui, IEnumerable<int> codes) => gui.Row(() =>
    {
        foreach (int code in codes)
        {
            if (!_tiles.TryGetValue(code, out var tile))
                _tiles[code] = tile = (nameOf(code), $"{code}", iconOf(code));
            if (gui.Tile(tile.Name, tile.Badge, tile.Icon, code == Chosen))
                Chosen = code;
        }
    });
}
