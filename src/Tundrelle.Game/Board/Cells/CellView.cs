using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Board.Cells;

/// <summary>Draws the layers of a cell from its code and its covers.</summary>
internal static class CellView
{
    /// <summary>The ground lies lowest, then jelly, candies, and what covers them.</summary>
    public const int LiningOrder = Candy.SortingOrder - 1;
    public const int CoverOrder = Candy.SortingOrder + 1;

    /// <summary>The code of one layer of jelly under a free candy.</summary>
    private const int SingleJelly = 43;

    private static readonly Vector3 s_inFront = new(0, 0, -0.002f);

    public static void Show(BlockManager cell)
    {
        ShowLining(cell, LiningOf(cell), FrontOf(cell));
        cell._BlockOuterSprite = Layer(cell._Block, cell._BlockOuterSprite, "Jelly_Outer", CoverOf(cell), CoverOrder);
        Bury(cell, cell.Cover is null && cell._BlockType.StoneLayers > 0);
    }

    /// <summary>The candy and what covers it.</summary>
    public static IEnumerable<Visual> PicturesOf(BlockManager cell)
    {
        IEnumerable<Visual> pictures = cell._Candy?.Object.GetAllBelow<Visual>() ?? [];
        if (cell._BlockOuterSprite.Live() is { } shell)
            pictures = pictures.Append(shell);
        for (var cover = cell.Cover; cover is not null; cover = cover.Under)
            pictures = pictures.Concat(cover.View?.GetAllBelow<Visual>() ?? []);
        return pictures;
    }

    /// <summary>Sets the pictures behind the candy and over its foot, until the cell is next drawn. An empty name shows nothing.</summary>
    public static void ShowLining(BlockManager cell, string behind, string front)
    {
        if ((cell._BlockInnerSprite = Layer(cell._Block, cell._BlockInnerSprite, "Jelly_Inner", behind, LiningOrder)) is not { } lining)
            return;
        if (Layer(lining.Object, lining.Object.Find<Sprite>("Jelly_Front"), "Jelly_Front", front, CoverOrder) is { } edge)
        {
            edge.Object.LocalPosition = s_inFront;
            if (!cell._Block.World.IsHeadless)
                edge.Object.GetOrAdd<JellyEdge>().Cell = cell;
        }
        lining.Object.Active |= front.Length > 0;
    }

    /// <summary>A candy hides most of its jelly, so the jelly's front edge is drawn over the candy's foot.</summary>
    private static string FrontOf(BlockManager cell)
    {
        if (CoverOf(cell).Length > 0 && cell.Cover is not { FillsCell: true })
            return "";
        return LinerOf(cell)?.Front ?? (LiningOf(cell) == JellyOf(cell) ? LayerPictures.JellyFronts[cell.JellyLayers] : "");
    }

    /// <summary>Hides a candy under a walnut, since some are wider than that, and shows it again.</summary>
    private static void Bury(BlockManager cell, bool isBuried)
    {
        if (isBuried || cell.HidesCandy)
            cell._Candy?.Sprite.Enabled = !isBuried;
        cell.HidesCandy = isBuried;
    }

    private static string LiningOf(BlockManager cell) => LinerOf(cell)?.Lining ?? JellyOf(cell);

    /// <summary>The highest cover that has something to say about what lies behind the candy.</summary>
    private static Cover? LinerOf(BlockManager cell)
    {
        var cover = cell.Cover;
        while (cover is { Lining: null })
            cover = cover.Under;
        return cover;
    }

    private static string JellyOf(BlockManager cell)
        => cell._BlockType.Value == SingleJelly && UserProfile.IsIntroLevel ? LayerPictures.IntroJelly : LayerPictures.Jellies[cell.JellyLayers];

    private static string CoverOf(BlockManager cell) => SeasonalTheme.OnBoard(cell.Cover?.Picture ?? LayerPictures.Over(cell._BlockType));

    /// <summary>A sprite is made when it first has something to show.</summary>
    private static Sprite? Layer(SceneObject parent, Sprite? sprite, string name, string picture, int order)
    {
        if (sprite is null && picture.Length == 0)
            return null;
        sprite ??= new SceneObject(parent.World, name, parent).Add<Sprite>();
        (sprite.PictureName, sprite.SortingOrder) = (picture, order);
        sprite.Object.Active = picture.Length > 0;
        return sprite;
    }
}
