using Tundrelle.Engine;
using Tundrelle.Game.Board.Cells;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Play.Soak;

/// <summary>Levels of any shape, with every kind of cell and candy that boards know.</summary>
internal static class RandomLevel
{
    private const int SmallestSide = 4;
    private const int LargestSide = 12;
    private const int Moves = 1000;

    private static readonly int[] s_cells = [.. Enumerable.Range(0, 60).Where(static code => ((CellCode)code).IsBuilt)];

    /// <summary>All that can be ordered besides colours.</summary>
    private static readonly int[] s_orders = [.. Enumerable.Range(Candy.Colors, OrderKind.Last + 1 - Candy.Colors).Where(OrderKind.IsBuilt)];

    /// <summary>Plain candies and all specials with which a level may begin.</summary>
    private static readonly int[] s_candies = [.. Enumerable.Range(1, 8), .. Enumerable.Range(13, 4), .. Enumerable.Range(28, 8), .. Enumerable.Range(55, 21)];

    public static LevelDocument Make(Chance chance)
    {
        int rows = chance.Range(SmallestSide, LargestSide + 1);
        int columns = chance.Range(SmallestSide, LargestSide + 1);
        // With fewer colours the cascades of so large a board go on for many minutes.
        int fewestColors = rows * columns > 81 ? 5 : 4;
        // From boards that are nearly plain to those that are nearly full of obstacles.
        float odd = chance.Fraction() * chance.Fraction();
        return new LevelDocument
        {
            Grid = new LevelGrid { Cells = [.. Enumerable.Range(0, rows).Select(_ => Row())] },
            Limits = new LevelLimits { Limit = Moves, Colors = chance.Range(fewestColors, 8) },
            Objectives = Goals(chance),
        };

        LevelCell[] Row() => [.. Enumerable.Range(0, columns).Select(_ => new LevelCell(
            chance.Fraction() < odd ? chance.Pick(s_cells) : CellCode.Plain,
            chance.Fraction() < odd ? chance.Pick(s_candies) : LevelCell.RandomCandy))];
    }

    private static LevelObjectives Goals(Chance chance) => chance.Range(0, 4) switch
    {
        0 => new LevelObjectives { Set = new HashSet<Objective> { Objective.Jelly, Objective.Stone } },
        1 => new LevelObjectives
        {
            Set = new HashSet<Objective> { Objective.Orders },
            Orders = [new LevelOrder(chance.Range(0, 7), chance.Range(10, 300)), new LevelOrder(chance.Pick(s_orders), 9)],
        },
        _ => new LevelObjectives { Set = new HashSet<Objective> { Objective.Score }, TargetScore = int.MaxValue },
    };
}
