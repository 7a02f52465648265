using Tundrelle.Game.Board.Effects;
using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Damage;

/// <summary>
/// Damages a cell, at most once in a cascade step however many effects reach it: the blockers and pieces beside a match, the
/// sticks along it, the piece on it, and then one of its own layers.
/// </summary>
internal sealed class LayerDamage(GamePlay board)
{
    private const int StoneScore = 1000;
    private const int JellyScore = 500;
    private const int WireScore = 1500;
    private const int PieceScore = 25;

    private readonly LayerEffects _effects = new(board);

    public void Damage(BlockManager? cell, Hit hit)
    {
        if (cell is null || !board.Pass.downgradedBlocks.Add(cell))
            return;
        var candy = cell._Candy;
        hit = hit with { Color = candy?.Color ?? 0 };
        bool isShielded = candy is not null && cell._BlockType.IsPlayable && !hit.IsHammer && candy.Kind.Has(Trait.Shields);
        List<(BlockManager, Hit)>? struck = null;
        Reach(cell, hit, ref struck);
        if (hit.Spreads)
            Spread(cell, hit, ref struck);
        if (hit.Spreads || !hit.FromMatch)
            HitSticks(cell);
        if (struck is not null)
        {
            foreach (var (target, how) in struck)
                HitPiece(target, how);
        }
        if (isShielded)
            return;
        if (cell.Cover is { } cover)
            cover.Peel(hit);
        else
            TakeLayer(cell);
        if (cell._BlockType.IsPlayable)
            board.Work.LookAgain(cell);
    }

    /// <summary>Takes off the layer that the cell's code names: walnut, wire or jelly.</summary>
    public void TakeLayer(BlockManager cell)
    {
        var before = cell._BlockType;
        cell._BlockType = before.AfterHit;
        if (cell._BlockType == before)
            return;
        if (before.StoneLayers > 0)
        {
            BreakStone(cell, before, before.StoneLayers switch { 1 => StoneBreak.Full, 2 => StoneBreak.Half, _ => null });
        }
        else if (before.IsWired)
        {
            board.AddScore(WireScore);
            _effects.Freed(cell);
        }
        else if (before.JellyLayers > 0)
        {
            board.Goals.Add(Objective.Jelly, -1);
            board.AddScore(JellyScore);
            _effects.Jelly(cell, before.JellyLayers - 1);
        }
    }

    /// <summary>Counts, pays and shows a walnut layer that has left a cell of that code.</summary>
    /// <param name="look">Null when only the picture changes.</param>
    public void BreakStone(BlockManager cell, CellCode before, StoneBreak? look)
    {
        board.Goals.Add(Objective.Stone, -1);
        // The last two layers score nothing on a cell without candy and jelly.
        if (before is not { StoneLayers: 1 or 2, HoldsCandy: false, JellyLayers: 0 })
            board.AddScore(StoneScore);
        if (look is null)
            cell.Show();
        else
            _effects.Stone(cell, look with { Particle = SeasonalEffects.Stone(look.Particle) });
    }

    /// <summary>Tells the piece on a cell of the damage, and notes it if that hits it.</summary>
    private static void Reach(BlockManager cell, in Hit hit, ref List<(BlockManager, Hit)>? struck)
    {
        if (cell._Candy?.Piece is not { } piece)
            return;
        if (cell._BlockType.IsPlayable && piece.IsHitBy(hit))
            (struck ??= []).Add((cell, hit));
        piece.Touch(cell, hit);
    }

    /// <summary>Hits the blockers and pieces beside a cell. A stick protects a blocker and what it covers. An uncovered piece decides for itself.</summary>
    private void Spread(BlockManager cell, in Hit hit, ref List<(BlockManager, Hit)>? struck)
    {
        foreach (var neighbour in cell._AdjacentBlocks)
        {
            bool isBlocker = neighbour._BlockType.IsBlocker;
            if (!isBlocker && neighbour._Candy?.Piece is null || board.Pass.downgradedBlocks.Contains(neighbour))
                continue;
            bool isBarred = board.StickInbetween(cell, neighbour);
            if (isBlocker && isBarred)
                continue;
            Reach(neighbour, hit with { IsBeside = true, IsBarred = isBarred }, ref struck);
            if (isBlocker)
                Damage(neighbour, new Hit { FromMatch = true });
        }
    }

    private void HitPiece(BlockManager cell, Hit hit)
    {
        if (cell._Candy is not { Piece: { } piece } candy || !board.Pass.destroyedObject.Add(candy))
            return;
        board.AddScore(PieceScore);
        board.UpdateCandyCounter(cell, increase: true);
        if (piece.OnHit(cell, hit) is { } routine)
            board.Pending.Run(routine);
    }

    /// <summary>A stick beside the cell is hit, unless a line effect has passed only one of its cells and so stopped at it or ran along it.</summary>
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
}
