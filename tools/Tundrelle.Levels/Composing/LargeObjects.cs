namespace Tundrelle.Levels.Composing;

/// <summary>Writes the objects that cover several cells. Each patch of touching cells in a place is one object.</summary>
internal static class LargeObjects
{
    private const int RingCount = 10;

    private static readonly string[] s_rings = ["XX/XX", "XXX/XXX/XXX"];
    private static readonly string[] s_buried = ["X/X/X", "X/X", "XXX", "XX"];

    /// <summary>The game's shapes in their order. Two of them occur twice, with different pictures, which take turns.</summary>
    private static readonly string[] s_birds =
    [
        "XX/XX", ".X./XXX/.X.", "..X../.XXX./XXXXX", "XXX", "X/X/X", "XXX/XXX", "XX/XX/XX", ".X/XX/XX/.X", "..X../XXXXX/..X../..X../..X..",
        "X..X/XXXX", "X./XX", ".X/XX", ".XX./XXXX/.XX./XXXX/.XX.", "XXXXX/XXXXX/XXXXX/.XXX.", ".X./.X./XXX/.X.", ".X/XX", "X./XX",
        "X./XX/XX/X.", "X/X",
    ];

    /// <returns>False when the term names no such object.</returns>
    public static bool TryPut(Sketch sketch, List<Cell> place, Term term)
    {
        Action<Sketch, Patch, Term>? put = term.Name switch
        {
            "bird" => PutBird,
            "ice-cake" or "big-bomb" => PutRing,
            "rocket" or "worm" => PutBuried,
            "positive-area" => PutArea,
            _ => null,
        };
        if (put is null)
            return false;
        foreach (var patch in Patches(place))
            put(sketch, patch, term);
        return true;
    }

    private static void PutBird(Sketch sketch, Patch patch, Term term)
    {
        Place(sketch, "Princess", patch, s_birds, term);
        sketch.Add("PrincessFlip", sketch.IsMirrored);
        sketch.SetUsual($"FillPrincess=True IsPrincessObj=True DoubleLayer={term.Number(1, most: 2) == 2}");
        sketch.Ask(Objective.Bird);
    }

    private static void PutRing(Sketch sketch, Patch patch, Term term)
    {
        string family = term.Name == "ice-cake" ? "Ring" : "newRing";
        Place(sketch, family, patch, s_rings, term);
        var colors = term.Colors.Count > 0 ? term.Colors : [.. Enumerable.Range(0, patch.Rows).Select(_ => sketch.NextColor(term))];
        sketch.Add(family + "ColourId", string.Join(',', colors), ';');
        sketch.Add(family + "ColourCount", string.Join(',', colors.Select(_ => term.Number(RingCount))), ';');
        if (term.Name == "big-bomb")
            sketch.SetUsual("newRingggPowerList=1,2,3 newRingggPowerProb=35,35,30");
    }

    private static void PutBuried(Sketch sketch, Patch patch, Term term)
    {
        Place(sketch, term.Name == "rocket" ? "bears" : "worms", patch, s_buried, term);
        if (term.Name == "rocket")
            sketch.Ask(Objective.Rocket);
        else
            sketch.Set("wormsAdded", "true");
    }

    private static void PutArea(Sketch sketch, Patch patch, Term term)
    {
        if (patch.Drawing.Contains('.'))
            throw term.Fault("needs a rectangle");
        sketch.Add("posAreaX", patch.Top);
        sketch.Add("posAreaY", patch.Left);
        sketch.Add("posAreaHeight", patch.Rows);
        sketch.Add("posAreaWidth", patch.Columns);
        sketch.SetUsual("PosAreaPowerList=1,2,3 PosAreaPowerProb=40,40,20");
    }

    private static void Place(Sketch sketch, string family, Patch patch, string[] shapes, Term term)
    {
        string[] sizes = [.. shapes.Index().Where(shape => shape.Item == patch.Drawing).Select(static shape => $"10{shape.Index + 1}")];
        if (sizes.Length == 0)
            throw term.Fault($"has no shape {patch.Drawing}; its shapes are {string.Join(' ', shapes.Distinct())}");
        int earlier = sketch.Get(family + "SizeRow")?.Split(',').Count(sizes.Contains) ?? 0;
        string size = sizes[earlier % sizes.Length];
        sketch.Add(family + "BlockX", patch.Top);
        sketch.Add(family + "BlockY", patch.Left);
        sketch.Add(family + "SizeRow", size);
        sketch.Add(family + "SizeCol", size);
    }

    private static IEnumerable<Patch> Patches(List<Cell> place)
    {
        List<Cell> left = [.. place];
        while (left.Count > 0)
        {
            List<Cell> cells = [left[0]];
            for (int i = 0; i < cells.Count; i++)
                cells.AddRange([.. left.Where(cells[i].Touches).Except(cells)]);
            left.RemoveAll(cells.Contains);
            yield return new Patch(cells);
        }
    }

    private sealed class Patch(List<Cell> cells)
    {
        public int Top => cells.Min(static cell => cell.Row);

        public int Left => cells.Min(static cell => cell.Column);

        public int Rows => cells.Max(static cell => cell.Row) - Top + 1;

        public int Columns => cells.Max(static cell => cell.Column) - Left + 1;

        public string Drawing => string.Join('/', Enumerable.Range(Top, Rows).Select(row => string.Concat(
            Enumerable.Range(Left, Columns).Select(column => cells.Exists(cell => cell.Row == row && cell.Column == column) ? 'X' : '.'))));
    }
}
