using System.Numerics;
using Tundrelle.Game.Board.Cells;

namespace Tundrelle.Game.Board;

public sealed partial class GamePlay
{
    /// <summary>Does the column have an empty top or a candy that would fall?</summary>
    public bool ColumnHaveUpdate(int ColumnID) => _columnScan.HasUpdate(ColumnID);

    /// <summary>Lets one column fall and fills its top; the movement is shown afterwards.</summary>
    public void UpdateThisColumn(int ColumnID) => _columnScan.Update(ColumnID);

    /// <summary>A spare candy with a colour from the bag, on the board and ready to fall.</summary>
    public Candy GetNewCandy()
    {
        var session = GameProcess.instance!;
        if (_GarbageList.Count == 0)
            session.GenerateGarbaseCandy(this, session.ColorComb[0]);
        var candy = _GarbageList[^1];
        _GarbageList.RemoveAt(_GarbageList.Count - 1);
        changeCandyColor(candy, session.GetRandomCandyNo());
        candy.Object.SetParent(session._CandyRoot, keepWorld: false);
        candy.Object.LocalScale = Vector3.One;
        candy.Object.Active = true;
        return candy;
    }

    /// <summary>Sends a candy into a cell; it belongs there from now on and the cascade looks at it.</summary>
    public void AddCandyToPosition(Candy Candy, BlockManager target, float time)
    {
        MoveObjectToPosition(Candy, target, time);
        target._Candy ??= Candy;
        Work.MarkCell(target);
    }

    /// <summary>Does an object over several cells lie on this one? Candies fall past it, and none comes to rest there.</summary>
    public bool IsCovered(BlockManager cell) => Rules.coveredCells.Count > 0 && Rules.coveredCells.Contains(cell);

    /// <summary>Does a bar under the cell carry what stands on it?</summary>
    public bool HasFloor(BlockManager cell)
    {
        foreach (var stick in Rules.groupOfStick)
        {
            if (stick._Direction == 0 && (stick._FirstBlock._RowID < stick._SecondBlock._RowID ? stick._FirstBlock : stick._SecondBlock) == cell)
                return true;
        }
        return false;
    }

    /// <summary>Do bars close the way from an upper side neighbour into an empty cell?</summary>
    public bool checkForStickBlock(BlockManager? emptyBlock, BlockManager? fillingBlock)
    {
        if (emptyBlock is null || fillingBlock is null || Rules.groupOfStick.Count == 0)
            return false;
        var above = emptyBlock._UpAdjacentBlock;
        var beside = fillingBlock._ColumnID > emptyBlock._ColumnID ? emptyBlock._RightAdjacentBlock : emptyBlock._LeftAdjacentBlock;
        int closed = 0;
        bool besideAbove = false;
        bool underAbove = false;
        foreach (var stick in Rules.groupOfStick)
        {
            if (stick.Joins(above, fillingBlock))
            {
                closed++;
                besideAbove = true;
            }
            if (stick.Joins(beside, fillingBlock))
                closed++;
            if (stick.Joins(beside, emptyBlock))
                closed++;
            if (stick.Joins(above, emptyBlock))
            {
                closed++;
                underAbove = true;
            }
        }
        return closed > 2 || closed == 2 && !(besideAbove && underAbove);
    }
}
