using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Board;
using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Grid;

/// <summary>Icons of cells, candies and larger objects as the board shows them. Each is composed once per world.</summary>
public static class BoardIcons
{
    private const string FramePrefix = "board_";
    private const string GroundPrefix = "bgBox";

    /// <summary>It lies under the cell of a candy bag, where the palette has its caption.</summary>
    private const string BagExit = "bag_exit";

    private sealed class Shared
    {
        public readonly Dictionary<string, Icon> Icons = [];
    }

    public static Icon Cell(int code) => Of($"cell {code}", () => OneCell(new(code)), withGround: true);

    /// <param name="id">The number in a level's candy rows; 1 to 7 are the plain colours.</param>
    public static Icon Candy(int id) => Of($"candy {id}", () => OneCell(new(CellCode.Plain, id)), withGround: id == LevelCell.RandomCandy);

    /// <summary>A whole small level without its frame, such as a board of 2 x 2 cells with an ice cake.</summary>
    public static Icon Of(string key, Func<LevelDocument> level, bool withGround = false)
    {
        var icons = World.Current.Shared<Shared>().Icons;
        return icons.GetValueOrDefault(key) ?? (icons[key] = Compose(level, withGround));
    }

    private static LevelDocument OneCell(LevelCell cell) => LevelDraft.Empty with { Grid = new() { Cells = [[cell]] } };

    private static Icon Compose(Func<LevelDocument> level, bool withGround)
    {
        var shown = new Lazy<(PlacedPicture[] Pictures, IconText[] Texts)>(() => Read(level(), withGround));
        return new(() => shown.Value.Pictures, () => shown.Value.Texts);
    }

    private static (PlacedPicture[], IconText[]) Read(LevelDocument level, bool withGround)
    {
        var fit = Matrix3x2.CreateScale(1 / (Math.Max(level.Grid.Rows, level.Grid.Columns) * GamePlay.ObjectBaseScale));
        var items = Preview.Of(level).Items;
        var pictures =
            from item in items
            where !item.Visual.IsAdditive
            from part in VisualCopies.PicturesOf(item)
            where !part.Picture.Name.StartsWith(FramePrefix, StringComparison.Ordinal) && part.Picture.Name != BagExit
            where withGround || !part.Picture.Name.StartsWith(GroundPrefix, StringComparison.Ordinal)
            select part with { Place = part.Place * fit };
        var texts = items.Select(static item => item.Visual).OfType<Label>().Select(label => VisualCopies.TextOf(label, fit));
        return ([.. pictures], [.. texts]);
    }
}
