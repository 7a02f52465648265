using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Board.Gravity;
using Tundrelle.Game.Board.Gravity.Top;

namespace Tundrelle.Game.Board;

/// <summary>How columns fall and fill up again.</summary>
public sealed partial class GamePlay
{
    /// <summary>Spare candies, inactive, ready to enter a column.</summary>
    public List<Candy> _GarbageList { get; } = [];

    /// <summary>What enters from the top in place of plain candies.</summary>
    public TopQueue Top => field ??= new(this);

    internal ColumnScan Columns => field ??= new(this);

    internal List<FallPath> BoardColumns
        => field ??= [.. Enumerable.Range(0, TotalColumnCount).Select(column => new FallPath(_BlockList.Select(row => row[column]), hasTeleports: false))];

    internal Refill Refill => field ??= new(this);

    /// <summary>Lets the columns fall and refill, then looks for new matches.</summary>
    public IEnumerator<Wait> CheckAllAffectedColumns(bool finishMove) => new GravityPass(this).Run(finishMove);

    /// <summary>Removes what is queued and lets the marked columns fall, with all that follows. It ends no move.</summary>
    public IEnumerator<Wait> Settle()
    {
        using var moving = Pending.Moving();
        yield return Start(UpdateMatchBlocks());
        yield return Start(CheckAllAffectedColumns(finishMove: false));
    }

    /// <summary>After large objects have left: strikes off their orders and fills their cells.</summary>
    internal IEnumerator<Wait> FillFreedCells()
    {
        Goals.CheckOrders();
        yield return Start(Settle());
        yield return Wait.Seconds(0.5f);
    }

    /// <summary>Fills from the side what no straight fall reaches, then hands over to the cascade.</summary>
    public IEnumerator<Wait> checkForSideFill(bool finishMove) => new SideFill(this).Run(finishMove);

    /// <summary>Settles the column of one cell, and lets its candy slide on downwards.</summary>
    public IEnumerator<Wait> ArrangeThisColumn(BlockManager CurrentColumnBlock, bool doFillEmptyBlocks, bool doCheckNextEmpty)
        => new ColumnArrangement(this).Run(CurrentColumnBlock, doFillEmptyBlocks, doCheckNextEmpty);

    /// <summary>Does the column have an empty top or a candy that would fall?</summary>
    public bool ColumnHaveUpdate(int ColumnID) => Columns.HasUpdate(ColumnAt(ColumnID));

    /// <summary>Lets one column fall and fills its top; the movement is shown afterwards.</summary>
    [Dormant("Gravity lets all columns fall together")]
    public void UpdateThisColumn(int ColumnID) => Columns.Update(ColumnAt(ColumnID));

    /// <summary>The cells of a board column, from the top.</summary>
    public FallPath ColumnAt(int column) => BoardColumns[column];

    /// <summary>The path through teleports on which a cell lies, if there is one.</summary>
    public FallPath? TeleportPathThrough(BlockManager cell)
    {
        foreach (var path in Rules.teleportColumns)
        {
            if (path.IndexOf(cell) >= 0)
                return path;
        }
        return null;
    }

    /// <summary>A spare candy with a colour from the bag, on the board and ready to fall.</summary>
    public Candy GetNewCandy()
    {
        var candy = TakeSpareCandy() ?? Session.GenerateCandy(Session.ColorComb[0]);
        changeCandyColor(candy, Session.GetRandomCandyNo());
        return candy;
    }

    private Candy? TakeSpareCandy()
    {
        if (World.RulesOnly)
        {
            if (_GarbageList is not [var oldest, ..] || oldest.RestsUntil > World.Time)
                return null;
            _GarbageList.RemoveAt(0);
            Clean(oldest);
            return oldest;
        }
        if (_GarbageList is not [.., var candy])
            return null;
        _GarbageList.RemoveAt(_GarbageList.Count - 1);
        candy.Object.SetParent(Session._CandyRoot, keepWorld: false);
        candy.Object.LocalScale = Vector3.One;
        candy.Object.Active = true;
        return candy;
    }

    /// <summary>Sends a candy into a cell; it belongs there from now on and the cascade looks at it.</summary>
    /// <param name="from">For a new candy from the top: the path that it comes down. It may become what the level lets enter.</param>
    public void AddCandyToPosition(Candy Candy, BlockManager target, float time, FallPath? from = null)
    {
        MoveObjectToPosition(Candy, target, time);
        target._Candy ??= Candy;
        Receive(Candy, target, from);
    }

    internal void Receive(Candy candy, BlockManager target, FallPath? from)
    {
        Work.MarkCell(target);
        if (!Elements.Any || target._Candy != candy)
            return;
        var arrival = new TopArrival(candy, target, from ?? ColumnAt(target._ColumnID));
        if (from is not null)
            Top.FromTopCandySelection(arrival);
        if (candy.IsPlain)
            Elements.Do(Sequence.TopPlain, arrival);
    }

    /// <summary>Does an object over several cells lie on this one? Candies fall past it, and none comes to rest there.</summary>
    public bool IsCovered(BlockManager cell) => Rules.coveredCells.Count > 0 && Rules.coveredCells.Contains(cell);
}
