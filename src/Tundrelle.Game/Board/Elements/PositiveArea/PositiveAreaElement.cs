using Tundrelle.Game.Board.Match;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.PositiveArea;

/// <summary>Golden cells on which a swapped line of three makes a special; see <see cref="BonusArea"/>.</summary>
public sealed class PositiveAreaElement : Element
{
    public override bool IsIn(LevelDocument level) => level.Objects.PositiveAreas.Count > 0;

    public override void Check(LevelDocument level, string file)
    {
        foreach (var ((row, column), rows, columns) in level.Objects.PositiveAreas)
        {
            if (rows.IsShape || columns.IsShape || row + rows.Number > level.Grid.Rows || column + columns.Number > level.Grid.Columns)
                throw new LevelDocumentException(file, "posAreaX", 0, 0, $"the area at ({row}, {column}) reaches beyond the board");
        }
    }

    public override LevelDocument Vary(LevelDocument level, Chance chance)
    {
        var corner = new CellPosition(chance.Range(0, level.Grid.Rows - 2), chance.Range(0, level.Grid.Columns - 2));
        return level with
        {
            Objects = level.Objects with { PositiveAreas = [new(corner, new(chance.Range(1, 4)), new(3))] },
            Prizes = level.Prizes with { PositiveArea = [.. Range(1, chance.Range(0, 6)).Select(static power => new WeightedId(power, 15))] },
        };
    }

    public override int Worth(BlockManager cell) => BonusArea.Holds(Board, cell) ? 3 : 0;

    /// <summary>Collects the cells of each area, row by row.</summary>
    public void Lay()
    {
        foreach (var ((row, column), rows, columns) in Level.Objects.PositiveAreas)
            Board.Rules.positiveAreas.Add([.. Board._BlockList.GetRange(row, rows.Number).SelectMany(cells => cells.GetRange(column, columns.Number))]);
        if (!World.IsHeadless)
            Board.Object.Add<PositiveAreaView>().Show(Board);
    }
}
