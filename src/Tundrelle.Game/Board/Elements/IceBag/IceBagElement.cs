using Tundrelle.Game.Board.Elements.Shared.Collectors;
using Tundrelle.Game.Board.Gravity.Top;
using Tundrelle.Game.Board.Numbers;
using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.IceBag;

/// <summary>
/// An ice bag fills with the removed candies of its colour. A full one sinks by one cell and begins its next count, or leaves by
/// the machine under its cell. Unlike other collectors it is full only when the last candy has arrived.
/// </summary>
public sealed partial class IceBagElement : CollectorElement<IceBagPiece>
{
    private const int FirstFileId = 100;
    private const int FirstTopKind = 54;
    private const int UnitScore = 100;
    private const float LastMoveSeconds = 3;

    /// <summary>For the bags from the top once the level's lists for their colour are used up.</summary>
    private static readonly int[] s_lastCounts = [3];

    /// <summary>How many bags of each colour have entered from the top.</summary>
    private readonly int[] _entered = new int[Candy.Colors];

    private int _placed;
    private bool _isForced;

    public static LevelGoal Order => LevelGoal.Order(40);

    public override IEnumerable<(CandyKind, Trait)> Traits => [(CandyKind.ColorDiamond, FallenPast | Heavy | Shields | SparedByChocolate | BarsBags | BarsIceBags)];

    public override IEnumerable<int> FileIds => InAllColors(FirstFileId);

    public override IEnumerable<TopKind> TopKinds => InAllColors(FirstTopKind, TopRule.Single);

    public override IEnumerable<GoalLook> Goals =>
    [
        new(Order, "special-object") { InColor = static color => $"collectors/Candy_{color}_Diamond", Message = "txt_levelObj_3", IsForTable = true },
    ];

    private bool IsOrdered => Board.Rules.orderNo.Contains(Order.OrderKind);

    public override bool IsIn(LevelDocument level) => level.Diamonds.Exits.Count > 0;

    /// <summary>Bags beyond the end of a level's lists need five candies for each cell they sink.</summary>
    public override void Place(BlockManager cell, Candy candy, int fileId)
    {
        var lists = Level.Diamonds.OnBoard;
        GenerateColorDiamondCandy(candy, fileId - FirstFileId + 1, lists.Count == 0 ? [] : lists.ElementAtOrDefault(_placed++) ?? [CountList.Usual]);
    }

    public override bool MayEnter(TopArrival arrival, int kind)
        => arrival.Cell._RowID == 0 && (_isForced || Admits(Level.Diamonds.Entries[kind - FirstTopKind], arrival.Column));

    public override void Enter(TopArrival arrival, int kind)
    {
        int index = kind - FirstTopKind;
        var lists = Board.Top.Find(kind)!.Entry.Diamonds;
        GenerateColorDiamondCandy(arrival.Candy, index + 1, lists.Count == 0 ? [] : lists.ElementAtOrDefault(_entered[index]++) ?? s_lastCounts);
    }

    /// <param name="candyNo">Its colour; 0 for any of the level's.</param>
    public IceBagPiece GenerateColorDiamondCandy(Candy candy, int candyNo, IEnumerable<int> counts)
        => Board.Dress(candy, new IceBagPiece(counts), CandyKind.ColorDiamond, CandyLook.Diamond, candyNo);

    public override bool Wants(int color) => HasBag(color);

    public override int Worth(BlockManager cell) => WorthAsFood(cell);

    public override string? FindFault() => !Board.Outcome.IsDecided && Board.All<IceBagPiece>().Exists(CanMove) ? "a full ice bag has not moved on" : null;

    public override LevelDocument Vary(LevelDocument level, Chance chance) => level with
    {
        Diamonds = level.Diamonds with
        {
            OnBoard = [[chance.Range(1, 9), 0, 2], [1]],
            Exits = [.. Enumerable.Range(0, level.Grid.Columns).Where(_ => chance.Range(0, 4) > 0)],
        },
    };

    /// <summary>While bags are ordered and none is on the board, the next one enters in the first column that has an exit.</summary>
    internal void Force(TopArrival arrival)
    {
        _isForced = false;
        if (!IsOrdered || !_exitColumns.Contains(arrival.Column) || HasBag(color: null)
            || !Level.Diamonds.Entries.Any(columns => Admits(columns, arrival.Column)))
        {
            return;
        }
        if (Board.Top.Slots.FirstOrDefault(static slot => slot is { Entry.IsDiamond: true, Left: > 0 }) is { } next)
        {
            Board.Top.MoveToFront(next.Kind);
            _isForced = true;
        }
    }

    internal void Feed(Meal meal) => Share(meal.Candy.Color, meal.Units, (bag, units) =>
    {
        Fly(Candy.PictureOf(meal.Candy.Color), meal.Cell, bag, FlightSeconds);
        Board.Pending.After(FlightSeconds, () => TakeIn(bag, units));
    });

    /// <summary>Counts a blow of the hammer as one candy, without its points.</summary>
    internal void CountDown(IceBagPiece bag)
    {
        if (bag.Take(1) > 0)
            Pour(bag, 1);
    }

    internal void WishColors(List<int> wishes)
    {
        if (wishes.Count == 0)
            wishes.AddRange(Range(1, Candy.Colors).Where(Wants));
    }

    internal IEnumerator<Wait> AwaitLastBag()
    {
        if (IsOrdered && Board.Work.isAutoMatchOn)
            yield return Wait.Seconds(LastMoveSeconds);
    }

    /// <summary>No cascade step picks up full bags; see <see cref="Pour"/>.</summary>
    protected override void OnFull(IceBagPiece piece) { }

    private static bool Admits(IReadOnlyList<int> columns, int column) => columns.Count == 0 || columns.Contains(column);

    private bool HasBag(int? color)
    {
        foreach (var cell in Board.Cells)
        {
            if (cell._Candy is { Piece: IceBagPiece { IsLeaving: false } } candy && (color is null || candy.Color == color))
                return true;
        }
        return false;
    }

    private void TakeIn(IceBagPiece bag, int units)
    {
        if (Splashes(bag))
        {
            Board.PlayClip(IceBagSounds.honeyCombSplash, limit: true);
            Board.SpawnEffect($"ice_bag_in_{bag.Candy.Color}", bag.Candy.Object.Position with { Z = -1 });
        }
        if (units < bag.Shown)
            Board.AddScore(units * UnitScore);
        Pour(bag, units);
    }

    private void Pour(IceBagPiece bag, int units)
    {
        bag.Receive(units);
        bag.Animate(bag.IsWaiting ? "full" : "pour");
        if (!bag.IsWaiting || bag.Cell is not { } cell)
            return;
        Board.PlayClip(IceBagSounds.iceBagCheckMark);
        if (_machines.ContainsKey(cell))
        {
            Board.Pending.Run(Pack(bag, cell));
            return;
        }
        AskForTurn();
        Board.Start(WatchWay(bag));
    }
}
