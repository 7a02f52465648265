using Tundrelle.Game.Board.Match;

namespace Tundrelle.Game.Board.Hints;

/// <summary>Finds all possible moves, grouped by what they would make.</summary>
public sealed class MoveFinder(GamePlay board)
{
    private readonly List<BlockManager> _powers = [];
    private readonly List<BlockManager> _neighbours = new(4);
    private readonly PartnerMap _partners = new();

    /// <summary>Moves with specials: two side by side, a colour bomb beside a candy, or one to tap.</summary>
    public List<MatchMaker> PowerProbability { get; } = [];

    /// <summary>Five in a row.</summary>
    public List<MatchMaker> ButterflyMatchProbalility { get; } = [];

    /// <summary>An L or a T.</summary>
    public List<MatchMaker> BombMatchProbalility { get; } = [];

    /// <summary>Four in a row.</summary>
    public List<MatchMaker> StripeMatchProbability { get; } = [];

    /// <summary>A square of four.</summary>
    public List<MatchMaker> FourMatchProbability { get; } = [];

    /// <summary>Every line of three, once for each way to complete it.</summary>
    public List<MatchMaker> NormalMatchProbability { get; } = [];

    public bool HasMove => PowerProbability.Count > 0 || HasMatch;

    /// <summary>No swap makes a match: the only moves use specials.</summary>
    public bool OnlySpecials => PowerProbability.Count > 0 && !HasMatch;

    private bool HasMatch => NormalMatchProbability.Count > 0 || FourMatchProbability.Count > 0;

    /// <summary>Refreshes the lists.</summary>
    /// <param name="oneSpecialIsEnough">The first move with a special ends the search.</param>
    /// <param name="oneMatchIsEnough">So does the first match, after all moves with specials.</param>
    public void Search(bool oneSpecialIsEnough, bool oneMatchIsEnough = false)
    {
        PowerProbability.Clear();
        ButterflyMatchProbalility.Clear();
        BombMatchProbalility.Clear();
        StripeMatchProbability.Clear();
        FourMatchProbability.Clear();
        NormalMatchProbability.Clear();
        FindPowers();
        if (_powers.Count > 0 && SearchPowers(oneSpecialIsEnough))
            return;
        _partners.Read(board);
        foreach (var cell in board.Cells)
        {
            SearchCell(cell);
            if (oneMatchIsEnough && HasMatch)
                return;
        }
    }

    private void FindPowers()
    {
        _powers.Clear();
        foreach (var cell in board.Cells)
        {
            if (cell._BlockType.IsPlayable && cell._Candy is { } candy && candy.Kind.Has(Trait.Power))
                _powers.Add(cell);
        }
    }

    /// <summary>True when the search may end here.</summary>
    private bool SearchPowers(bool oneIsEnough)
    {
        foreach (var cell in _powers)
        {
            var other = _powers.Find(other => cell._AdjacentBlocks.Contains(other) && !IsBarred(cell, other)
                && !SwapResolution.IsBombWithGhost(cell._Candy, other._Candy));
            if (other is null || cell._Candy!.Kind == CandyKind.FreezeBlast || other._Candy!.Kind == CandyKind.FreezeBlast)
                continue;
            PowerProbability.Add(new MatchMaker(cell, other, null));
            if (oneIsEnough)
                return true;
        }
        foreach (var cell in _powers)
        {
            if (cell._Candy!.Kind != CandyKind.ColorBomb || BesideBomb(cell) is not { } other)
                continue;
            PowerProbability.Add(new MatchMaker(cell, other, null));
            if (oneIsEnough)
                return true;
        }
        if (_powers.Find(static cell => cell._Candy!.Kind is not (CandyKind.ColorBomb or CandyKind.Special)) is not { } tap)
            return false;
        PowerProbability.Add(new MatchMaker(tap, null, null));
        return oneIsEnough;
    }

    /// <summary>A random neighbour that a colour bomb can take; the cell's own list keeps its order, which damage relies on.</summary>
    private BlockManager? BesideBomb(BlockManager bomb)
    {
        _neighbours.Clear();
        foreach (var cell in bomb._AdjacentBlocks)
        {
            if (cell._BlockType.IsPlayable && cell._Candy is { } candy && candy.Kind.Has(Trait.BesideBomb) && !IsBarred(bomb, cell))
                _neighbours.Add(cell);
        }
        return _neighbours.Count == 0 ? null : board.World.Looks.Pick(_neighbours);
    }

    private void SearchCell(BlockManager cell)
    {
        if (cell._Candy is not { } candy || !cell._BlockType.IsPlayable || !candy.Kind.Has(Trait.HintMoves))
            return;
        ulong partners = _partners.Around(cell, candy);
        int lines = 0;
        for (int i = 0; i < MovePatterns.Lines.Length; i++)
        {
            ref readonly var pattern = ref MovePatterns.Lines[i];
            if ((partners & pattern.Partners) != pattern.Partners || Target(cell, pattern.Target) is not { } target)
                continue;
            lines |= 1 << i;
            NormalMatchProbability.Add(new MatchMaker(cell, target, new[] { At(cell, pattern.First)!, At(cell, pattern.Second)! }));
        }
        foreach (ref readonly var pattern in MovePatterns.Squares.AsSpan())
        {
            if ((partners & pattern.Partners) == pattern.Partners && Target(cell, pattern.Target) is { } target)
                FourMatchProbability.Add(new MatchMaker(cell, target, new[] { At(cell, pattern.First)!, At(cell, pattern.Second)!, At(cell, pattern.Third!.Value)! }));
        }
        if (int.PopCount(lines) < 2)
            return;
        Combine(cell, lines, MovePatterns.Fives, ButterflyMatchProbalility);
        Combine(cell, lines, MovePatterns.Crosses, BombMatchProbalility);
        Combine(cell, lines, MovePatterns.Fours, StripeMatchProbability);
    }

    /// <summary>Lines that one move completes together make a bigger shape.</summary>
    private void Combine(BlockManager cell, int lines, int[][] groups, List<MatchMaker> into)
    {
        foreach (int[] group in groups)
        {
            int needed = 0;
            foreach (int line in group)
                needed |= 1 << line;
            if ((lines & needed) != needed)
                continue;
            var partners = new List<BlockManager>(4);
            foreach (int line in group)
            {
                partners.AddOnce(At(cell, MovePatterns.Lines[line].First)!);
                partners.AddOnce(At(cell, MovePatterns.Lines[line].Second)!);
            }
            into.Add(new MatchMaker(cell, At(cell, MovePatterns.Lines[group[0]].Target), partners));
        }
    }

    private BlockManager? At(BlockManager cell, Step step) => board.CellAt(cell._RowID + step.Row, cell._ColumnID + step.Column);

    private BlockManager? Target(BlockManager cell, Step step)
        => At(cell, step) is { _BlockType.IsPlayable: true, _Candy: { } other } target
            && other.Kind.Has(Trait.HintGives) && !IsBarred(cell, target) ? target : null;

    private bool IsBarred(BlockManager a, BlockManager b) => board.StickInbetween(a, b);
}
