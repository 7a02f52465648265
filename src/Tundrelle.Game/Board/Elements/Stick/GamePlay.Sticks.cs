namespace Tundrelle.Game.Board;

/// <summary>The sticks between cells: what they stop, and what stops them.</summary>
public sealed partial class GamePlay
{
    private const int StickHitScore = 500;
    private const int StickBreakScore = 250;

    /// <summary>Does a stick stand between two neighbouring cells?</summary>
    public bool StickInbetween(BlockManager firstBlock, BlockManager secondBlock) => StickBetween(firstBlock, secondBlock) is not null;

    /// <summary>The stick between two neighbouring cells, if there is one.</summary>
    public StickManager? StickBetween(BlockManager firstBlock, BlockManager secondBlock)
    {
        foreach (var stick in Rules.groupOfStick)
        {
            if (stick.Joins(firstBlock, secondBlock))
                return stick;
        }
        return null;
    }

    /// <summary>Does a stick under the cell carry what stands on it?</summary>
    public bool HasFloor(BlockManager cell)
    {
        foreach (var stick in Rules.groupOfStick)
        {
            if (stick.LiesUnder(cell))
                return true;
        }
        return false;
    }

    /// <summary>Do sticks close the way from an upper side neighbour into an empty cell?</summary>
    public bool checkForStickBlock(BlockManager? emptyBlock, BlockManager? fillingBlock)
    {
        if (emptyBlock is null || fillingBlock is null || Rules.groupOfStick.Count == 0)
            return false;
        var above = emptyBlock._UpAdjacentBlock;
        var beside = fillingBlock._ColumnID > emptyBlock._ColumnID ? emptyBlock._RightAdjacentBlock : emptyBlock._LeftAdjacentBlock;
        int sticks = 0;
        bool isBesideAbove = false;
        bool isUnderAbove = false;
        foreach (var stick in Rules.groupOfStick)
        {
            if (stick.Joins(above, fillingBlock))
                isBesideAbove = true;
            else if (stick.Joins(above, emptyBlock))
                isUnderAbove = true;
            else if (!stick.Joins(beside, fillingBlock) && !stick.Joins(beside, emptyBlock))
                continue;
            sticks++;
        }
        // Two of the four sticks close the way, but not the two at the cell above.
        return sticks > 2 || sticks == 2 && !(isBesideAbove && isUnderAbove);
    }

    /// <summary>Hits a stick, at most once in a step of the cascade.</summary>
    /// <returns>Whether it broke; the caller then takes it out of <see cref="State.LevelRules.groupOfStick"/>.</returns>
    public bool downgradStick(StickManager sm)
    {
        if (!sm._Breakable || !Pass.downgradedSticks.Add(sm))
            return false;
        sm._BreakCount--;
        if (sm._BreakCount > 1)
            return false;
        bool isBroken = sm._BreakCount <= 0;
        // What it held up or kept out may move now, even when a power broke nothing else.
        if (isBroken)
            Work.MarkColumn(sm._FirstBlock._ColumnID);
        if (sm._Stick is { } stick)
        {
            SpawnEffect(isBroken ? "breakable stick_wood" : "breakable stick", stick.Position - new Vector3(0, 0, 0.001f));
            if (isBroken)
                stick.Destroy();
            else
                sm.Shake();
        }
        AddScore(isBroken ? StickBreakScore : StickHitScore);
        PlayClip(isBroken ? GamePlaySounds.TwoLayerStickBreakingSound : GamePlaySounds.OneLayerStickBreakingSound);
        return isBroken;
    }
}
