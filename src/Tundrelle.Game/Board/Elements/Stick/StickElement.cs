using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.Stick;

/// <summary>Sticks between two cells. They stop swaps, falls and line effects; those rules ask <see cref="State.LevelRules.groupOfStick"/>.</summary>
public sealed class StickElement : Element
{
    public override long State => Board.Rules.groupOfStick.Aggregate(0L, static (state, stick) => state * 31 + stick._BreakCount);

    public override bool IsIn(LevelDocument level) => level.Grid.Sticks.Count > 0;

    public override LevelDocument Vary(LevelDocument level, Chance chance)
    {
        var grid = level.Grid;
        return level with { Grid = grid with { Sticks = [.. Enumerable.Range(0, chance.Range(1, 2 * grid.Columns)).Select(_ => AnyStick())] } };

        LevelStick AnyStick()
        {
            var first = new CellPosition(chance.Range(0, grid.Rows - 1), chance.Range(0, grid.Columns - 1));
            int hits = chance.Range(0, 4);
            return new(first, chance.Coin() ? first with { Row = first.Row + 1 } : first with { Column = first.Column + 1 }, hits > 0, hits);
        }
    }

    public override int Worth(BlockManager cell)
        => Board.Rules.groupOfStick.Exists(stick => stick._Breakable && (stick._FirstBlock == cell || stick._SecondBlock == cell)) ? 2 : 0;

    /// <summary>Sets the level's sticks between their cells.</summary>
    public void Lay()
    {
        foreach (var (first, second, isBreakable, count) in Level.Grid.Sticks)
        {
            var stick = new StickManager(
                null, Board.CellAt(first.Row, first.Column)!, Board.CellAt(second.Row, second.Column)!, isBreakable, Math.Max(1, count));
            Board.Rules.groupOfStick.Add(stick);
            if (!World.IsHeadless)
                GenerateStick(stick);
        }
    }

    private void GenerateStick(StickManager sm)
    {
        var stick = sm._Stick = World.Spawn("Prefabs/GamePlay/Stick", Board.Session.gameBoard);
        stick.Position = (sm._FirstBlock._Block.Position + sm._SecondBlock._Block.Position) / 2;
        stick.LocalAngle = sm._Direction == 0 ? -90 : 0;
        sm.Show();
    }
}
