using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Damage;

/// <summary>
/// Takes one layer off a cell: walnut, wire or snow. A cell loses at most one in a step of the cascade, however many
/// effects reach it, and gravity looks at it again. The blockers beside a match lose one too, the bars along it a hit.
/// </summary>
internal sealed class LayerDamage(GamePlay board)
{
    private const int StoneScore = 1000;
    private const int SnowScore = 500;
    private const int WireScore = 1500;

    private readonly LayerShow _show = new(board);

    public void Hit(BlockManager? cell, bool withNeighbours, bool fromMatch)
    {
        if (cell is null || !board.Pass.downgradedBlocks.Add(cell))
            return;
        if (withNeighbours)
            HitNeighbours(cell);
        if (withNeighbours || !fromMatch)
            HitSticks(cell);
        TakeLayer(cell);
        if (cell._BlockType.IsPlayable)
            board.Work.LookAgain(cell);
    }

    private void HitNeighbours(BlockManager cell)
    {
        foreach (var neighbour in cell._AdjacentBlocks)
        {
            if (neighbour._BlockType.IsBlocker && !board.StickInbetween(cell, neighbour))
                Hit(neighbour, withNeighbours: false, fromMatch: true);
        }
    }

    /// <summary>A bar beside the cell is hit, unless a line effect has passed only one of its two cells: that one crossed it.</summary>
    private void HitSticks(BlockManager cell)
    {
        var sticks = board.Rules.groupOfStick;
        var passed = board.Pass.GetEntireLineBlockList;
        for (int i = sticks.Count - 1; i >= 0; i--)
        {
            var stick = sticks[i];
            bool isBeside = stick._FirstBlock == cell || stick._SecondBlock == cell;
            bool first = passed.Contains(stick._FirstBlock);
            bool second = passed.Contains(stick._SecondBlock);
            if ((first && second || isBeside && !first && !second) && board.downgradStick(stick))
                sticks.RemoveAt(i);
        }
    }

    private void TakeLayer(BlockManager cell)
    {
        var before = cell._BlockType;
        cell._BlockType = before.AfterHit;
        if (cell._BlockType == before)
            return;
        if (before.StoneLayers > 0)
        {
            board.Counters.stoneCounter--;
            board.ShowObjective(Objective.Stone);
            // Walnuts over bare ground and without a candy are paid only as long as they are thick.
            if (before != 29 && before != 32)
                board.AddScore(StoneScore);
            _show.Stone(cell, before.StoneLayers - 1);
        }
        else if (before.IsWired)
        {
            board.AddScore(WireScore);
            _show.Freed(cell);
        }
        else if (before.JellyLayers > 0)
        {
            board.Counters.jellyCounter--;
            board.ShowObjective(Objective.Jelly);
            board.AddScore(SnowScore);
            _show.Snow(cell, before.JellyLayers - 1);
        }
    }
}
