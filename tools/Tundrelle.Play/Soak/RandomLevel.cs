using Tundrelle.Engine;
using Tundrelle.Game.Board.Cells;
using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Play.Soak;

/// <summary>Levels of any shape, with any mix of elements, counted in moves or seconds; some change their colours.</summary>
internal static class RandomLevel
{
    private const int SmallestSide = 4;
    private const int LargestSide = 12;
    private const int MostElements = 8;

    /// <summary>Gaps, walnuts, wire, jelly and plain cells.</summary>
    private static readonly int[] s_cells = [0, 1, .. Enumerable.Range(3, 12), .. Enumerable.Range(22, 11), .. Enumerable.Range(39, 9)];

    /// <summary>Plain candies and all specials with which a level may begin.</summary>
    private static readonly int[] s_candies = [.. Enumerable.Range(1, 8), .. Enumerable.Range(13, 4), .. Enumerable.Range(28, 8), .. Enumerable.Range(55, 21)];

    /// <summary>With these the level can be written to a file, whatever it holds.</summary>
    private static readonly CandyCounters s_counters = new()
    {
        Bomb = 10, Rock = 2, AddedTime = 5, AddedMoves = 2, ColorBlasts = [5], Jars = [3], CounterObjects = [3], BigCounterObjects = [2],
        IceCreamFillers = [2], PartyPacks = [2],
    };

    /// <param name="wanted">The elements that it holds in any case; others are drawn when there are none.</param>
    public static LevelDocument Make(Chance chance, IReadOnlyList<Element> wanted)
    {
        var level = Plain(chance);
        foreach (var element in wanted.Count > 0 ? wanted : AnyElements(chance))
            level = element.Vary(Scatter(element, level, chance), chance);
        return level;
    }

    private static List<Element> AnyElements(Chance chance)
    {
        List<Element> elements = [.. Catalogue.All];
        chance.Shuffle(elements);
        return [.. elements.Take(chance.Range(0, MostElements + 1))];
    }

    private static LevelDocument Plain(Chance chance)
    {
        int rows = chance.Range(SmallestSide, LargestSide + 1);
        int columns = chance.Range(SmallestSide, LargestSide + 1);
        // With fewer colours the cascades of so large a board go on for many minutes.
        int fewestColors = rows * columns > 81 ? 5 : 4;
        // From boards that are nearly plain to those that are nearly full of obstacles.
        float odd = chance.Fraction() * chance.Fraction();
        var mode = chance.Range(0, 8) == 0 ? LevelMode.Time : LevelMode.Moves;
        return new LevelDocument
        {
            Grid = new LevelGrid { Cells = [.. Enumerable.Range(0, rows).Select(_ => Row())] },
            Limits = new LevelLimits { Mode = mode, Limit = chance.Range(5, 120), Colors = chance.Range(fewestColors, 8) },
            Objectives = Goals(chance),
            Colors = new ColorOdds { Stages = chance.Range(0, 4) == 0 ? [Stage(3), Stage(8), Stage(20)] : [] },
            Counters = s_counters,
        };

        // Five colours with unequal shares, one of which takes what the others leave.
        ColorStage Stage(int lastMove)
        {
            int[] percents = [0, 0, WeightedId.Unset, .. Enumerable.Range(0, 4).Select(_ => chance.Range(17, 24))];
            chance.Shuffle(percents);
            return new(lastMove, percents);
        }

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
            Orders =
            [
                new LevelOrder(chance.Range(0, Candy.Colors), chance.Range(10, 300), chance.Coin() ? chance.Range(10, 30) : WeightedId.Unset),
                new LevelOrder(chance.Range(Candy.Colors, OrderKind.ColorBomb + 1), 9),
            ],
        },
        _ => new LevelObjectives { Set = new HashSet<Objective> { Objective.Score }, TargetScore = int.MaxValue },
    };

    /// <summary>Puts the element's codes on some cells, and perhaps lets it fall from the top and orders it.</summary>
    private static LevelDocument Scatter(Element element, LevelDocument level, Chance chance)
    {
        LevelCell[][] cells = [.. level.Grid.Cells.Select(static row => row.ToArray())];
        Sprinkle([.. element.CellCodes], static (cell, code) => cell with { Code = code });
        Sprinkle([.. element.FileIds], static (cell, id) => cell with { Candy = id });
        level = level with { Grid = level.Grid with { Cells = cells } };
        if (element.TopKinds.ToArray() is { Length: > 0 } kinds && chance.Coin())
            level = level with { TopEntries = [.. level.TopEntries, Entry(chance.Pick(kinds).Id, chance)] };
        if (element.Goals.Where(static look => look.Goal.OrderKind >= 0).ToArray() is { Length: > 0 } orders && chance.Coin())
        {
            var goals = level.Objectives;
            var order = new LevelOrder(chance.Pick(orders).Goal.OrderKind, chance.Range(1, 12));
            level = level with { Objectives = goals with { Set = new HashSet<Objective>(goals.Set) { Objective.Orders }, Orders = [.. goals.Orders, order] } };
        }
        return level;

        void Sprinkle(int[] numbers, Func<LevelCell, int, LevelCell> put)
        {
            for (int left = numbers.Length == 0 ? 0 : chance.Range(1, level.Grid.Columns); left > 0; left--)
            {
                var row = chance.Pick(cells);
                int column = chance.Range(0, row.Length);
                row[column] = put(row[column], chance.Pick(numbers));
            }
        }
    }

    private static TopEntry Entry(int kind, Chance chance)
    {
        var entry = new TopEntry(kind, chance.Range(1, 20), [chance.Range(1, 4)]);
        return entry.HasCounter && !entry.IsDiamond ? entry with { Counters = [chance.Range(1, 4)] } : entry;
    }
}
