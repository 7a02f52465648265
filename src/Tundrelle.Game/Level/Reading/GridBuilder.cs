using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Level.Reading;

/// <summary>Makes the cells of a board, gives each its candy and lets the elements lay their covers.</summary>
internal sealed class GridBuilder(GamePlay board)
{
    public void Build(LevelGrid grid, CellClaims claims, int[] colors)
    {
        var rows = new List<List<BlockManager>>(grid.Rows);
        for (int row = 0; row < grid.Rows; row++)
        {
            var cells = new List<BlockManager>(grid.Columns);
            for (int column = 0; column < grid.Columns; column++)
                cells.Add(Make(grid, claims.CodeOf(row, column), colors[row * grid.Columns + column], row, column));
            rows.Add(cells);
        }
        board.SetCells(rows);
        board.Session.GetAdjacentJellys();
        foreach (var cell in board.Cells)
        {
            if (claims.CodeOf(cell._RowID, cell._ColumnID) is null && Catalogue.OfCellCode(cell._BlockType) is var element and >= 0)
                board.Elements.Get(element).Place(cell);
            cell.Show();
        }
    }

    private BlockManager Make(LevelGrid grid, CellCode? claimed, int color, int row, int column)
    {
        var code = grid[row, column].Code;
        var place = new SceneObject(board.World, $"{row}_{column}", board.Session._BlockRoot)
        {
            LocalPosition = GameProcess.PlaceOf(row, column, grid.Rows, grid.Columns),
            Tag = $"{row * grid.Columns + column}",
            Layer = Layers.Board,
        };
        place.Add<BoxCollider>().Size = new Vector2(GamePlay.ObjectBaseScale);
        Candy? candy = null;
        if (claimed?.IsPlayable ?? code.StartsWithCandy)
        {
            candy = board.Session.GenerateCandy(color, (claimed ?? code).IsWired);
            candy.Object.LocalPosition = place.LocalPosition;
        }
        else if (!board.World.RulesOnly)
        {
            board.Session.GenerateGarbaseCandy(color);
        }
        return new BlockManager(place, candy, row, column, claimed ?? code);
    }
}
