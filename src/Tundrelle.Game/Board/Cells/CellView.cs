using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Board.Cells;

/// <summary>Draws the layers of a cell from its code and its covers.</summary>
internal static class CellView
{
    /// <summary>The ground lies lowest, then jelly, candies, and what covers them.</summary>
    public const int LiningOrder = Candy.SortingOrder - 1;
    public const int CoverOrder = Candy.SortingOrder + 1;

    public static void Show(BlockManager cell)
    {
        cell._BlockInnerSprite = Layer(cell, cell._BlockInnerSprite, "Jelly_Inner", LiningOf(cell), LiningOrder);
        cell._BlockOuterSprite = Layer(cell, cell._BlockOuterSprite, "Jelly_Outer", CoverOf(cell), CoverOrder);
    }

    private static string LiningOf(BlockManager cell)
    {
        for (var cover = cell.Cover; cover is not null; cover = cover.Under)
        {
            if (cover.Lining is { } lining)
                return lining;
        }
        return LayerPictures.Jellies[cell.JellyLayers];
    }

    private static string CoverOf(BlockManager cell)
        => cell.Cover?.Picture ?? (cell._BlockType.IsWired ? "WiredBlock" : LayerPictures.Stones[cell._BlockType.StoneLayers]);

    /// <summary>A sprite is made when it first has something to show.</summary>
    private static Sprite? Layer(BlockManager cell, Sprite? sprite, string name, string picture, int order)
    {
        if (sprite is null && picture.Length == 0)
            return null;
        sprite ??= new SceneObject(cell._Block.World, name, cell._Block).Add<Sprite>();
        (sprite.PictureName, sprite.SortingOrder) = (picture, order);
        sprite.Object.Active = picture.Length > 0;
        return sprite;
    }
}
