namespace Tundrelle.Levels.Composing;

/// <summary>Writes the pieces that stand on the board or drop in.</summary>
internal static class Pieces
{
    private const int FirstColoredSpecial = 55;
    private const int DoughnutCount = 4;

    private static readonly string[] s_coloredSpecials = ["stripe-h", "stripe-v", "wrapped"];
    private static readonly string[] s_chargerPowers = ["stripe-v", "stripe-h", "wrapped", "plus"];

    public static void Put(Sketch sketch, Cell cell, Term piece)
    {
        var kind = PieceKind.All[piece.Name];
        if (kind.Candy == 0)
            throw piece.Fault("can only drop in");
        bool canHaveColor = kind.HasColor || piece.Name == "plus" || s_coloredSpecials.Contains(piece.Name);
        if (piece.Colors.Count > 0 && !canHaveColor)
            throw piece.Fault("has no colour");
        // On a coloured cell it keeps that colour, so that the picture stays whole.
        if (!canHaveColor)
            cell.Color = 0;
        else if (piece.Colors.Count > 0 || cell.Color == 0 && kind.HasColor)
            cell.Color = sketch.NextColor(piece);
        cell.Piece = piece;
    }

    /// <summary>The number of what stands on a cell.</summary>
    public static int CandyOf(Cell cell) => cell switch
    {
        { Piece: null } => cell.Color,
        { Color: 0 } => PieceKind.All[cell.Piece.Name].Candy,
        { Piece.Name: "plus" } => PieceKind.All["plus"].Candy + cell.Color,
        _ when Array.IndexOf(s_coloredSpecials, cell.Piece.Name) is >= 0 and var special => FirstColoredSpecial + special + 3 * (cell.Color - 1),
        _ => PieceKind.All[cell.Piece.Name].Candy + cell.Color - 1,
    };

    /// <summary>Writes the counts and settings of the pieces on the board, once all are placed.</summary>
    public static void Finish(Sketch sketch)
    {
        int monsters = 0;
        foreach (var cell in sketch.Cells)
        {
            if (cell.Piece is not { } piece)
                continue;
            var kind = PieceKind.All[piece.Name];
            SetUsual(sketch, piece);
            if (piece.Name == "ice-bag")
                sketch.Add(kind.List!, (piece.Value() ?? $"{kind.Count}").Replace('/', ','), '@');
            else if (kind.List is not null)
                sketch.Add(kind.List, piece.Number(kind.Count));
            if (piece.Name == "charger")
                sketch.Add("powerChargerPowers", ChargerPower(piece));
            if (piece.Name is "monster" or "flying-monster")
                monsters++;
            if (piece.Name == "flying-monster")
                sketch.Add("onBoardReverseIds", monsters);
            if (kind.IsColoredLate)
                ColorNeighbours(sketch, cell);
        }
    }

    /// <param name="total">How many come in all.</param>
    /// <param name="every">The moves between two arrivals, as level files write them.</param>
    public static void Drop(Sketch sketch, Term piece, int total, string every)
    {
        if (piece.Name is "monster" or "flying-monster")
        {
            string list = piece.Name == "monster" ? "topMovingObj" : "bottomMovingObj";
            sketch.Add(list, sketch.NextColor(piece) - 1);
            sketch.Add(list + "Counter", total);
            sketch.Add(list + "Interval", every);
            sketch.Add(list + "AddMove", 1);
            return;
        }
        if (PieceKind.All.GetValueOrDefault(piece.Name) is not { Top: > 0 } kind)
            throw piece.Fault("cannot drop in");
        sketch.Add("FromTop/No", kind.Top + (kind.HasColor ? sketch.NextColor(piece) - 1 : 0));
        sketch.Add("FromTop/Counts", total);
        sketch.Add("FromTop/Interval", every);
        string count = piece.Value() ?? $"{kind.Count}";
        if (!kind.DropsAlone)
            sketch.Add("FromTop/Counter", piece.Name == "ice-bag" ? count.Replace('/', '-') : count);
        SetUsual(sketch, piece);
    }

    /// <summary>A level file needs the list of a piece's counts even when all of its kind drop in.</summary>
    public static void RequireList(Sketch sketch, Term piece)
    {
        if (PieceKind.All[piece.Name].List is { } list)
            sketch.SetUsual($"{list}=");
    }

    private static void SetUsual(Sketch sketch, Term piece)
    {
        sketch.SetUsual(PieceKind.All[piece.Name].Usual);
        if (piece.Name == "box")
        {
            sketch.SetUsual($"ColorToDisplayDC/ColorNoDC={sketch.Palette[0]},{sketch.Palette[1]} ColorToDisplayDC/ColorProbDC=50,50 "
                + $"ColorToDisplayDC/ColorCountDC={DoughnutCount},{DoughnutCount}");
        }
    }

    private static int ChargerPower(Term charger) => Array.IndexOf(s_chargerPowers, charger.Value(1) ?? "plus") is >= 0 and var power
        ? power + 1
        : throw charger.Fault($"fires one of {string.Join(", ", s_chargerPowers)}");

    /// <summary>Fixes the candies around a piece to other colours, so that it lies in no match at the start.</summary>
    private static void ColorNeighbours(Sketch sketch, Cell piece)
    {
        foreach (var cell in sketch.Beside(piece).Where(static cell => cell is { Piece: null, Color: 0, IsEmpty: false, Cover: null or "wire" }))
        {
            int first = 2 * cell.Row + cell.Column;
            cell.Color = Enumerable.Range(first, sketch.Palette.Count).Select(index => sketch.Palette[index % sketch.Palette.Count])
                .Where(color => color != piece.Color)
                .MinBy(color => sketch.Beside(cell).Count(other => other.Color == color));
        }
    }
}
