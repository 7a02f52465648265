using Tundrelle.Game.Board;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Level.Reading;

/// <summary>
/// Gives every cell its colour at the start: the one that the level fixes, or the next one of the spare candies that
/// makes no line or square with its neighbours.
/// </summary>
internal sealed class StartColors
{
    /// <summary>All these candies share one random colour.</summary>
    private const int SharedColor = 19;

    private readonly IReadOnlyList<int> _pool;
    private readonly int[] _seed;
    private readonly int _width;
    private int _at = -1;

    private StartColors(int cells, int width, IReadOnlyList<int> pool)
    {
        _seed = new int[cells];
        _width = width;
        _pool = pool;
    }

    /// <summary>The colour that a candy of a level file fixes; 0 when it fixes none.</summary>
    public static int ColorOf(int candy) => candy switch
    {
        >= 1 and <= 7 => candy,
        >= 21 and <= 27 => candy - 20,
        >= 29 and <= 35 => candy - 28,
        >= 42 and <= 48 => candy - 41,
        >= 100 and <= 106 => candy - 99,
        >= 124 and <= 130 => candy - 123,
        >= 146 and <= 152 => candy - 145,
        >= 167 and <= 173 => candy - 166,
        _ => 0,
    };

    /// <summary>One colour for each cell, row by row.</summary>
    /// <param name="pool">The colours of the spare candies.</param>
    public static int[] Choose(LevelGrid grid, GamePlay board, IReadOnlyList<int> pool)
    {
        var colors = new StartColors(grid.Rows * grid.Columns, grid.Columns, pool);
        int shared = board.World.Rules.Pick(board.Session.ColorComb);
        for (int i = 0; i < colors._seed.Length; i++)
        {
            int candy = grid[i / grid.Columns, i % grid.Columns].Candy;
            colors._seed[i] = candy == SharedColor ? shared : ColorOf(candy);
        }
        for (int i = 0; i < colors._seed.Length; i++)
        {
            if (colors._seed[i] == 0)
                colors.Assign(i);
        }
        return colors._seed;
    }

    /// <summary>Each cell goes on in the pool where the last one stopped; after a full round a colour is taken untested.</summary>
    private void Assign(int cell)
    {
        while (true)
        {
            bool wrapped = _at >= _pool.Count - 2;
            _at = wrapped ? 0 : _at + 1;
            _seed[cell] = _pool[_at];
            if (wrapped || !MakesMatch(cell))
                return;
        }
    }

    private bool MakesMatch(int i)
    {
        int w = _width;
        return Same(i, -1, -2) || Same(i, 1, 2) || Same(i, -1, 1)
            || Same(i, -w, -2 * w) || Same(i, w, 2 * w) || Same(i, -w, w)
            || Same(i, -w - 1, -w, -1) || Same(i, -w + 1, -w, 1) || Same(i, w + 1, w, 1) || Same(i, w - 1, w, -1);
    }

    private bool Same(int cell, params ReadOnlySpan<int> steps)
    {
        foreach (int step in steps)
        {
            int other = cell + step;
            if ((uint)other >= (uint)_seed.Length || _seed[other] != _seed[cell])
                return false;
        }
        return true;
    }
}
