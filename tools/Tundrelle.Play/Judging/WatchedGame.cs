using Tundrelle.Engine;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Cells;
using Tundrelle.Game.Board.Elements.Shared.Bosses;
using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Play.Games;

namespace Tundrelle.Play.Judging;

/// <summary>What one move did.</summary>
/// <param name="Needed">The least limit, in moves or seconds, that allows this move.</param>
/// <param name="GoalsLeft">The part of the goals that it left, from 1 to 0.</param>
/// <param name="Kinds">The kinds of things that it hit, of candies and specials only the ordered ones.</param>
/// <param name="Cleared">The candies that it cleared.</param>
/// <param name="Choices">How many different moves the player had: swaps that match, and specials.</param>
/// <param name="LeavesHole">Nothing fell into a good part of the board.</param>
/// <param name="LeavesRoomIdle">In one of several rooms there was no move left.</param>
internal sealed record WatchedMove(int Needed, double GoalsLeft, IReadOnlyList<string> Kinds, int Cleared, int Choices, bool LeavesHole, bool LeavesRoomIdle);

/// <summary>A game and what each of its moves did.</summary>
internal sealed class WatchedGame
{
    /// <summary>The kind of the candies and specials that a level asks for.</summary>
    private static readonly string[] s_ordered = ["ordered"];

    /// <summary>A board without a move is dealt anew. This early, that spoils the level.</summary>
    private const int EarlyMoves = 3;

    /// <summary>In this many moves a player forms an opinion of a boss.</summary>
    private const int BossOpening = 6;

    /// <summary>With this few left of this many walls or cells of jelly, a player waits for luck if no move reaches them.</summary>
    private const int FewLeft = 2;
    private const int Many = 10;

    /// <summary>With this part of its cells empty, a board looks broken.</summary>
    private const double Hole = .12;

    /// <summary>A cell stays bare when nothing lies there after more than this part of the moves.</summary>
    private const double MostlyBare = .6;

    /// <summary>A smaller part behind thin walls is a pen, not a room.</summary>
    private const int SmallestRoom = 13;

    private readonly List<WatchedMove> _moves = [];

    /// <summary>After how many moves nothing lay on a cell.</summary>
    private readonly Dictionary<BlockManager, int> _bare = [];

    /// <summary>The parts of the first board between which no candy can be swapped.</summary>
    private List<HashSet<BlockManager>> _rooms = [];
    private Dictionary<LevelGoal, double> _goals = [];
    private BoardThings? _things;
    private int _cleared;
    private int _ordered;
    private int _specials;
    private double? _bossHealth;
    private bool _isAtLast;
    private int _choices;

    private WatchedGame(LevelChoice level, ulong seed, bool isRandom, bool toResult)
    {
        var chance = new Chance(seed);
        Result = GameResult.Play(level, seed, toResult, isRandom ? board => RandomMoves.Choose(board, chance) : null, Watch);
    }

    public GameResult Result { get; }

    public IReadOnlyList<WatchedMove> Moves => _moves;

    /// <summary>The first board cleared something before the first move, and not because it had to be shuffled.</summary>
    public bool MovesByItself { get; private set; }

    /// <summary>One of its first boards had no move left.</summary>
    public bool IsSoonStuck { get; private set; }

    /// <summary>Those of the first six moves that left the boss as he was.</summary>
    public int VainMoves { get; private set; }

    /// <summary>Those that were made for the last one or two of many walls or cells of jelly.</summary>
    public int LastMoves { get; private set; }

    /// <summary>The cells that walls keep bare for most of the game: no candy finds a way there.</summary>
    public int BareCells => _bare.Values.Count(moves => moves > MostlyBare * _moves.Count);

    /// <summary>The part of the first board's cells that hold more than a candy.</summary>
    public double Filled { get; private set; }

    /// <summary>The part of its neighbouring cells that hold different things.</summary>
    public double Confetti { get; private set; }

    /// <summary>Plays games with consecutive seeds.</summary>
    /// <param name="isRandom">Any legal move is made, instead of those of the simple player.</param>
    /// <param name="toResult">False ends a won game before its closing sequence.</param>
    public static WatchedGame[] PlayMany(LevelChoice level, int games, int firstSeed, int jobs, bool isRandom = false, bool toResult = false)
        => ProgressBar.ShowEach(level.Name, games, jobs, i => new WatchedGame(level, (ulong)firstSeed + (ulong)i, isRandom, toResult));

    /// <summary>Won within that limit.</summary>
    public bool IsWon(int limit) => Result.Needed <= limit;

    /// <summary>Its moves if the level had that limit, which must be no higher than the one it was played with.</summary>
    public IEnumerable<WatchedMove> MovesWithin(int limit) => _moves.TakeWhile(move => move.Needed <= limit);

    private void Watch(LevelGame game, int needed)
    {
        var board = game.Board;
        var things = BoardThings.On(board);
        var (cleared, ordered, specials) = (Cleared(board), Ordered(board), Specials(board));
        double? bossHealth = board.Elements.Present.OfType<BossElement>().FirstOrDefault(static boss => boss.HasHealth)?.Health;
        if (_things is null)
        {
            Look(board);
        }
        else
        {
            LastMoves += _isAtLast ? 1 : 0;
            string[] made = ordered < _ordered || specials > _specials ? s_ordered : [];
            string[] kinds = [.. made, .. _things.ChangedIn(things)];
            double goalsLeft = game.ScoreInPlay is null ? GoalsLeft(board) : 0;
            _moves.Add(new(needed, goalsLeft, kinds, cleared - _cleared, _choices, HasHole(board), HasIdleRoom(board)));
            foreach (var cell in board.Cells.Where(IsBare))
                _bare[cell] = _bare.GetValueOrDefault(cell) + 1;
            VainMoves += _moves.Count <= BossOpening && bossHealth is not null && bossHealth == _bossHealth ? 1 : 0;
        }
        _isAtLast = IsAtLast(board);
        IsSoonStuck |= _moves.Count <= EarlyMoves && board.Work.Shuffles > 0;
        (_things, _cleared, _ordered, _specials, _bossHealth, _choices) = (things, cleared, ordered, specials, bossHealth, ChoicesOn(board));
    }

    private void Look(GamePlay board)
    {
        MovesByItself = board.Work.Shuffles == 0 && Cleared(board) > 0;
        _rooms = [.. RoomsOf(board).Where(static room => room.Count >= SmallestRoom)];
        _goals = board.Goals.Listed.DistinctBy(static goal => goal.Goal).ToDictionary(static goal => goal.Goal, static goal => (double)Math.Max(1, goal.Left));
        var cells = board.Cells.Where(static cell => !cell._BlockType.IsGap).ToDictionary(static cell => cell, BoardThings.Seen);
        Filled = cells.Values.Average(static seen => seen == default ? 0.0 : 1);
        var differences = cells.SelectMany(cell => Neighbours(cell.Key).Where(cells.ContainsKey).Select(other => cells[other] == cell.Value ? 0.0 : 1));
        Confetti = differences.DefaultIfEmpty().Average();
    }

    private double GoalsLeft(GamePlay board)
    {
        var left = board.Goals.Listed.DistinctBy(static goal => goal.Goal).ToDictionary(static goal => goal.Goal, static goal => goal.Left);
        return _goals.Count == 0 ? 1 : _goals.Average(goal => Math.Min(1, left.GetValueOrDefault(goal.Key) / goal.Value));
    }

    private bool IsAtLast(GamePlay board)
    {
        var left = board.Goals.Listed.Where(static goal => goal.Left > 0).ToList();
        return left.TrueForAll(goal => goal.Goal.OrderKind is < 0 or > OrderKind.ColorBomb && _goals.GetValueOrDefault(goal.Goal) >= Many)
            && left.Sum(static goal => goal.Left) is > 0 and <= FewLeft;
    }

    /// <summary>The candies and specials that the level still asks for.</summary>
    private static int Ordered(GamePlay board)
        => board.Goals.Listed.Where(static goal => goal.Goal.OrderKind is >= 0 and <= OrderKind.ColorBomb).Sum(static goal => goal.Left);

    /// <summary>The specials on the board, if the level asks for any.</summary>
    private static int Specials(GamePlay board) => board.Rules.orderNo.Exists(static kind => !OrderKind.IsColor(kind) && kind <= OrderKind.ColorBomb)
        ? board.Cells.Count(static cell => cell._Candy is { IsPlain: false, Piece: null }) : 0;

    private static int ChoicesOn(GamePlay board) => SwapsOn(board).Count() + SpecialsOn(board).Count();

    private static IEnumerable<(BlockManager From, BlockManager? To)> SwapsOn(GamePlay board)
    {
        var moves = new MoveFinder(board);
        moves.Search(oneSpecialIsEnough: false);
        return moves.NormalMatchProbability.Concat(moves.FourMatchProbability).Select(static move => (move.CurrentBlock, move.SwapingBlock)).Distinct();
    }

    private static IEnumerable<BlockManager> SpecialsOn(GamePlay board)
        => board.Cells.Where(static cell => cell._BlockType.IsPlayable && cell._Candy?.Kind.Has(Trait.Power) == true);

    private bool HasIdleRoom(GamePlay board)
    {
        if (_rooms.Count < 2)
            return false;
        HashSet<BlockManager> live = [.. SwapsOn(board).Select(static swap => swap.From), .. SpecialsOn(board)];
        return _rooms.Exists(room => !room.Overlaps(live));
    }

    private static IEnumerable<HashSet<BlockManager>> RoomsOf(GamePlay board)
    {
        var left = board.Cells.Where(static cell => cell._BlockType.HasGround).ToHashSet();
        while (left.Count > 0)
        {
            var room = new HashSet<BlockManager>();
            var next = new Stack<BlockManager>([left.First()]);
            while (next.TryPop(out var cell))
            {
                if (!left.Remove(cell))
                    continue;
                room.Add(cell);
                foreach (var other in new[] { cell._LeftAdjacentBlock, cell._RightAdjacentBlock, cell._UpAdjacentBlock, cell._DownAdjacentBlock })
                {
                    if (other is not null && !board.checkForStickBlock(cell, other))
                        next.Push(other);
                }
            }
            yield return room;
        }
    }

    private static bool HasHole(GamePlay board)
    {
        int empty = board.Cells.Count(IsBare);
        return empty > Hole * board.Cells.Count(static cell => !cell._BlockType.IsGap);
    }

    private static bool IsBare(BlockManager cell) => cell._BlockType.IsPlayable && cell._Candy is null;

    private static BlockManager[] Neighbours(BlockManager cell) => [.. new[] { cell._RightAdjacentBlock, cell._DownAdjacentBlock }.OfType<BlockManager>()];

    private static int Cleared(GamePlay board) => Enumerable.Range(0, Candy.Colors).Sum(board.Counters.Reached);
}
