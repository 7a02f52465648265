using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Tutorials.View;

/// <summary>The rounded border around a grid's lit cells, and the shade outside. Cells that touch only at a corner have separate borders.</summary>
internal sealed class LitOutline
{
    private const int ArcPieces = 6;

    /// <summary>The radius of a corner, as a share of a cell. Wider than half the glow, or that would fold over itself.</summary>
    private const float Rounding = 0.28f;

    /// <summary>Right, down, left and up: each is a turn to the right from the one before.</summary>
    private static readonly (int Row, int Column)[] s_steps = [(0, 1), (1, 0), (0, -1), (-1, 0)];

    private readonly Area _grid;
    private readonly Vector2 _cellSize;
    private readonly Func<int, int, bool> _isLit;
    private readonly List<Vector2[]> _borders = [];
    private readonly Dictionary<(Vector2 Vertex, Vector2 Inwards), Vector2[]> _arcs = [];

    public LitOutline(Area grid, int rows, int columns, Func<int, int, bool> isLit)
    {
        (_grid, _cellSize, _isLit) = (grid, grid.Size / new Vector2(columns, rows), isLit);
        // The sides of lit cells towards dark ones, with the lit cell on the right. Each is its first vertex and its direction.
        var sides = new HashSet<(int Row, int Column, int Way)>();
        for (int row = 0; row < rows; row++)
        {
            for (int column = 0; column < columns; column++)
            {
                if (!isLit(row, column))
                    continue;
                if (!isLit(row - 1, column))
                    sides.Add((row, column, 0));
                if (!isLit(row, column + 1))
                    sides.Add((row, column + 1, 1));
                if (!isLit(row + 1, column))
                    sides.Add((row + 1, column + 1, 2));
                if (!isLit(row, column - 1))
                    sides.Add((row + 1, column, 3));
            }
        }
        while (sides.Count > 0)
            _borders.Add(Follow(sides, sides.First()));
    }

    /// <summary>Closed lines around the lit cells and around dark ones among them. The last point of each is its first.</summary>
    public IReadOnlyList<Vector2[]> Borders => _borders;

    /// <summary>The dark part of the grid, up to the borders.</summary>
    public IEnumerable<Quad> Shade(int rows, int columns)
    {
        for (int row = 0; row < rows; row++)
        {
            for (int column = 0; column < columns; column++)
            {
                foreach (var quad in _isLit(row, column) ? Corners(row, column) : Cell(row, column))
                    yield return quad;
            }
        }
    }

    private Vector2 Vertex(int row, int column) => new(_grid.Min.X + column * _cellSize.X, _grid.Max.Y - row * _cellSize.Y);

    private Vector2[] Follow(HashSet<(int Row, int Column, int Way)> sides, (int Row, int Column, int Way) first)
    {
        var points = new List<Vector2>();
        var side = first;
        do
        {
            sides.Remove(side);
            var (row, column) = (side.Row + s_steps[side.Way].Row, side.Column + s_steps[side.Way].Column);
            // The sharpest turn to the right comes first, so that the line stays with its cell where two touch at a corner.
            int way = Array.Find([side.Way + 1, side.Way, side.Way + 3], turn => sides.Contains((row, column, turn % 4)) || (row, column, turn % 4) == first) % 4;
            if (way != side.Way)
                points.AddRange(Arc(Vertex(row, column), Towards(side.Way), Towards(way)));
            side = (row, column, way);
        } while (side != first);
        var start = (points[0] + points[^1]) / 2;
        return [start, .. points, start];
    }

    private static Vector2 Towards(int way) => new(s_steps[way].Column, -s_steps[way].Row);

    /// <summary>The rounded corner of a line that arrives in one direction and leaves in another.</summary>
    private Vector2[] Arc(Vector2 vertex, Vector2 arriving, Vector2 leaving)
    {
        float radius = Rounding * Math.Min(_cellSize.X, _cellSize.Y);
        var inwards = leaving - arriving;
        var points = new Vector2[ArcPieces + 1];
        for (int i = 0; i <= ArcPieces; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 2 / ArcPieces);
            points[i] = vertex + radius * (inwards + arriving * sin - leaving * cos);
        }
        _arcs[(vertex, inwards)] = points;
        return points;
    }

    /// <summary>A dark cell, without the corners that a border cuts off.</summary>
    private IEnumerable<Quad> Cell(int row, int column)
    {
        Vector2[] corners = [Vertex(row, column), Vertex(row, column + 1), Vertex(row + 1, column + 1), Vertex(row + 1, column)];
        var centre = (corners[0] + corners[2]) / 2;
        var rim = new List<Vector2>();
        for (int i = 0; i < corners.Length; i++)
        {
            if (_arcs.GetValueOrDefault((corners[i], Vector2.Round((centre - corners[i]) / _cellSize * 2))) is not { } arc)
                rim.Add(corners[i]);
            else
                rim.AddRange(Vector2.DistanceSquared(arc[0], corners[(i + 3) % 4]) < Vector2.DistanceSquared(arc[^1], corners[(i + 3) % 4]) ? arc : arc.Reverse());
        }
        if (rim.Count == corners.Length)
            return [new(corners[0], corners[1], corners[2], corners[3])];
        return Fan(centre, [.. rim, rim[0]]);
    }

    /// <summary>What the borders cut off from a lit cell.</summary>
    private IEnumerable<Quad> Corners(int row, int column)
    {
        foreach (var (down, right) in new[] { (0, 0), (0, 1), (1, 0), (1, 1) })
        {
            var vertex = Vertex(row + down, column + right);
            if (_arcs.GetValueOrDefault((vertex, new Vector2(1 - 2 * right, 2 * down - 1))) is not { } arc)
                continue;
            foreach (var quad in Fan(vertex, arc))
                yield return quad;
        }
    }

    private static IEnumerable<Quad> Fan(Vector2 centre, Vector2[] rim)
    {
        for (int i = 0; i + 1 < rim.Length; i += 2)
            yield return new(centre, rim[i], rim[i + 1], rim[Math.Min(i + 2, rim.Length - 1)]);
    }
}
