using System.Runtime.Intrinsics;

namespace Tundrelle.Desktop.Drawing;

/// <summary>The screen area that something covers, on a grid of 16 by 16 tiles, for fast overlap tests.</summary>
internal readonly record struct TileMask(Vector256<ushort> Rows)
{
    private const int Tiles = 16;
    private static readonly Vector256<ushort>[] s_rowsFrom = RowsFrom();

    /// <summary>The tiles under a rectangle given in fractions of the screen.</summary>
    public static TileMask Of(float left, float top, float right, float bottom)
    {
        int first = Tile(left), last = Tile(right);
        var columns = Vector256.Create((ushort)((2 << last) - (1 << first)));
        return new TileMask(columns & Vector256.AndNot(s_rowsFrom[Tile(top)], s_rowsFrom[Tile(bottom) + 1]));
    }

    public bool Touches(TileMask other) => (Rows & other.Rows) != Vector256<ushort>.Zero;

    public TileMask With(TileMask other) => new(Rows | other.Rows);

    private static int Tile(float part) => (int)Math.Clamp(part * Tiles, 0, Tiles - 1);

    private static Vector256<ushort>[] RowsFrom()
    {
        var masks = new Vector256<ushort>[Tiles + 1];
        for (int first = 0; first <= Tiles; first++)
        {
            ushort[] rows = new ushort[Tiles];
            Array.Fill(rows, ushort.MaxValue, first, Tiles - first);
            masks[first] = Vector256.Create(rows);
        }
        return masks;
    }
}
