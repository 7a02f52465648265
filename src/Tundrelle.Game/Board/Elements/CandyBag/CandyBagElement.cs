using Tundrelle.Game.Board.Elements.Shared.Wanderers;
using Tundrelle.Game.Board.Gravity.Top;
using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.CandyBag;

/// <summary>Candy bags sink one cell in each move, leave at the bottom and come back from the top with the health they had.</summary>
public sealed class CandyBagElement : Element
{
    private const int FirstFileId = 124;

    /// <summary>A bag's top kind is this plus its colour.</summary>
    private const int TopBase = 70;

    /// <summary>The bags that have left and not yet come back, oldest first.</summary>
    private readonly List<(int Kind, int Health)> _away = [];

    private readonly List<int> _due = [];
    private IReadOnlyList<int> _entryColumns = [];

    public static LevelGoal Order => LevelGoal.Order(45);

    public override IEnumerable<(CandyKind, Trait)> Traits
        => [(CandyKind.CandyBag, Swaps | Matches | SeeksMatches | StaysPlain | FallenPast | Hinted | TakenBySwap | SparedByChocolate | BarsBags)];

    public override IEnumerable<int> FileIds => InAllColors(FirstFileId);

    public override IEnumerable<TopKind> TopKinds => InAllColors(TopBase + 1, TopRule.Single);

    public override IEnumerable<GoalLook> Goals => [new(Order, "Candy_1_bag3") { InColor = static color => $"Game-Objectives/bag_{color}" }];

    public override long State => _away.Aggregate(0L, static (state, bag) => state * 31 + bag.Kind * 4 + bag.Health);

    internal CandyBagBurst Burst => field ??= new(Board);

    private CandyBagTurn Turn => field ??= new(Board, this);

    public override bool IsIn(LevelDocument level) => level.Prizes.CandyBag.Count > 0;

    public override LevelDocument Vary(LevelDocument level, Chance chance) => level with
    {
        Objectives = level.Objectives with { CandyBagEntries = BoardColumns.AnyOf(level.Grid.Columns, chance) },
        Prizes = level.Prizes with { CandyBag = chance.Coin() ? [] : [new(chance.Range(1, 5), 40), new(chance.Range(1, 5), 30)] },
    };

    public override void Place(BlockManager cell, Candy candy, int fileId) => GenerateCandyBag(candy, fileId - FirstFileId + 1, fromTop: false);

    /// <summary>A bag never falls, so it enters only on the first cell of its path.</summary>
    public override bool MayEnter(TopArrival arrival, int kind)
        => _entryColumns.Contains(arrival.Column) && (arrival.Path.FirstOrDefault(static cell => cell._BlockType.HasGround) ?? arrival.Cell) == arrival.Cell;

    public override void Enter(TopArrival arrival, int kind)
    {
        int at = _away.FindIndex(bag => bag.Kind == kind);
        GenerateCandyBag(arrival.Candy, kind - TopBase, fromTop: true, at < 0 ? CandyBagPiece.FullHealth : _away[at].Health);
        if (at >= 0)
            _away.RemoveAt(at);
    }

    public override void BeginPass() => Burst.BeginPass();

    public override int Worth(BlockManager cell) => cell._Candy?.Piece is CandyBagPiece bag ? 70 - 10 * bag.Health : 0;

    public CandyBagPiece GenerateCandyBag(Candy candy, int candyNo, bool fromTop, int bagHealth = CandyBagPiece.FullHealth)
        => Board.Dress(candy, new CandyBagPiece(bagHealth, fromTop), CandyKind.CandyBag, color: candyNo);

    /// <summary>Bags enter only in a level that orders them.</summary>
    internal void PlaceExits()
    {
        if (Level.Objectives.Asks(Order))
            _entryColumns = Board.ListedOrAll(Level.Objectives.CandyBagEntries);
        Turn.PlaceExits();
    }

    internal IEnumerator<Wait> checkForCandyBag() => Turn.Leave();

    internal IEnumerator<Wait> MoveCandyBag() => Turn.Sink();

    /// <summary>A bag has left at the bottom: one more of its colour is to come from the top.</summary>
    internal void SendBack(int color, int health)
    {
        int kind = TopBase + color;
        (Board.Top.Find(kind) ?? Board.Top.Add(new TopEntry(kind, 0, [1]))).Left++;
        _away.Add((kind, health));
        _due.Add(kind);
    }

    /// <summary>While the order is open, the bags that have left are first in the queue, or else a new one if the board has none.</summary>
    internal void BringForcefully()
    {
        if (!Board.Goals.IsOpen(Order))
            return;
        if (_due.Count > 0)
            _due.ForEach(Board.Top.PushFront);
        else if (!Board.Has<CandyBagPiece>() && Board.Top.Slots.FirstOrDefault(IsBagToCome) is { } slot)
            Board.Top.MoveToFront(slot.Kind);
        _due.Clear();
    }

    private static bool IsBagToCome(TopSlot slot) => slot is { Kind: > TopBase and <= TopBase + Candy.Colors, Left: > 0 };
}
