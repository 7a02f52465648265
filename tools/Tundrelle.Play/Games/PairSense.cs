using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Cells;
using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Play.Games;

/// <summary>Makes the simple player bring the specials of an ordered pair together. While the level orders no pair it finds nothing.</summary>
internal sealed class PairSense
{
    private const int MissingSpecial = 80;
    private const int StepNearer = 30;
    private const int SpentSpecial = -200;

    /// <summary>Ranks: 0 for stripes, 1 for wrapped candies, 2 for colour bombs.</summary>
    private static readonly Dictionary<int, int[]> s_pairs = new()
    {
        [OrderKind.TwoStripes] = [0, 0], [OrderKind.StripeAndWrapped] = [0, 1], [OrderKind.StripeAndBomb] = [0, 2],
        [OrderKind.TwoWrapped] = [1, 1], [OrderKind.WrappedAndBomb] = [1, 2], [OrderKind.TwoBombs] = [2, 2],
    };

    private readonly List<int> _missing = [];

    /// <summary>The two nearest to each other that make an ordered pair.</summary>
    private readonly BlockManager[] _pair = [];

    public PairSense(GamePlay board)
    {
        var orders = board.Rules.orderNo.Where(s_pairs.ContainsKey).Select(static kind => s_pairs[kind]).ToList();
        if (orders.Count == 0)
            return;
        var specials = board.Cells.Where(static cell => RankOf(cell) >= 0).ToList();
        int nearest = int.MaxValue;
        foreach (int[] order in orders)
        {
            foreach (var one in specials.Where(cell => RankOf(cell) == order[0]))
            {
                foreach (var other in specials.Where(cell => cell != one && RankOf(cell) == order[1]))
                {
                    if (Distance(PlaceOf(one), PlaceOf(other)) is var distance && distance < nearest)
                        (nearest, _pair) = (distance, [one, other]);
                }
            }
        }
        if (_pair.Length > 0)
            return;
        _missing.AddRange(orders[0]);
        foreach (var special in specials)
            _missing.Remove(RankOf(special));
    }

    /// <summary>The rank of a special in the pairs that can be ordered; -1 for anything else.</summary>
    public static int RankOf(CandyKind kind) => kind switch
    {
        CandyKind.StripeUp or CandyKind.StripeSide => 0,
        CandyKind.Wrapped => 1,
        CandyKind.ColorBomb => 2,
        _ => -1,
    };

    public int WorthOfMaking(int rank) => _missing.Contains(rank) ? MissingSpecial : 0;

    /// <summary>What a match does to the pair: it shifts one of the two aside, lets them fall, or fires one too early.</summary>
    public int WorthOf(MatchMaker match)
    {
        if (_pair.Length == 0)
            return 0;
        var (from, to) = (match.CurrentBlock, match.SwapingBlock!);
        BlockManager[] cleared = [to, .. match.MatchingBlocks!];
        if (_pair.Contains(from) || _pair.Any(match.MatchingBlocks!.Contains))
            return SpentSpecial;
        var places = Array.ConvertAll(_pair, special =>
        {
            var (row, column) = PlaceOf(special == to ? from : special);
            return (row + cleared.Count(cell => cell._ColumnID == column && cell._RowID > row), column);
        });
        return StepNearer * (Distance(PlaceOf(_pair[0]), PlaceOf(_pair[1])) - Distance(places[0], places[1]));
    }

    private static int RankOf(BlockManager cell) => cell._Candy is { } candy ? RankOf(candy.Kind) : -1;

    private static (int Row, int Column) PlaceOf(BlockManager cell) => (cell._RowID, cell._ColumnID);

    private static int Distance((int Row, int Column) one, (int Row, int Column) other) => Math.Abs(one.Row - other.Row) + Math.Abs(one.Column - other.Column);
}
