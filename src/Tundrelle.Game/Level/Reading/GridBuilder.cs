using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Level.Reading;

/// <summary>Makes the cells of a board, dresses each for its kind and gives it its candy.</summary>
internal sealed class GridBuilder(GamePlay board)
{
    /// <summary>Box and frame lie lowest, then snow, candies, and what covers them.</summary>
    private const int JellyOrder = 2;
    private const int BlockerOrder = Candy.SortingOrder + 1;

    /// <summary>The part of a cell that answers the pointer, slightly less than the cell itself.</summary>
    private const float TouchSide = 0.75f;

    public void Build(LevelGrid grid, int[] colors)
    {
        board.TotalRowCount = grid.Rows;
        board.TotalColumnCount = grid.Columns;
        for (int row = 0; row < grid.Rows; row++)
        {
            var cells = new List<BlockManager>(grid.Columns);
            for (int column = 0; column < grid.Columns; column++)
                cells.Add(Make(grid[row, column].Code, colors[row * grid.Columns + column], row, column));
            board._BlockList.Add(cells);
        }
        board.Session.GetAdjacentJellys();
        BoardFrame.Build(board);
    }

    private BlockManager Make(CellCode code, int color, int row, int column)
    {
        var place = new SceneObject(board.World, $"{row}_{column}", board.Session._BlockRoot)
        {
            LocalPosition = GameProcess.PlaceOf(row, column, board.TotalRowCount, board.TotalColumnCount),
            Tag = $"{row * board.TotalColumnCount + column}",
            Layer = Layers.Board,
        };
        place.Add<BoxCollider>().Size = new Vector2(TouchSide);
        Candy? candy = null;
        if (code.StartsWithCandy)
        {
            candy = board.Session.GenerateCandy(color, code.IsWired);
            candy.Object.LocalPosition = place.LocalPosition;
        }
        else
        {
            board.Session.GenerateGarbaseCandy(color);
        }
        board.Rules.totalJelly += code.JellyLayers;
        board.Rules.totalStone += code.StoneLayers;
        var inner = Layer(place, "Jelly_Inner", LayerPictures.Jellies[code.JellyLayers], JellyOrder);
        var outer = Layer(place, "Jelly_Outer", code.IsWired ? "WiredBlock" : LayerPictures.Stones[code.StoneLayers], BlockerOrder);
        return new BlockManager(place, candy, row, column, inner, outer, code);
    }

    private Sprite? Layer(SceneObject cell, string name, string picture, int order)
    {
        if (picture.Length == 0)
            return null;
        var sprite = new SceneObject(board.World, name, cell).Add<Sprite>();
        sprite.PictureName = picture;
        sprite.SortingOrder = order;
        return sprite;
    }
}
