using Tundrelle.Game.Board.Elements.Shared.Wanderers;

namespace Tundrelle.Game.Board.Elements.Monster;

/// <summary>The monsters' turn: each trades places with the next candy in its direction, or with the one beyond a teleport.</summary>
internal sealed class MonsterSteps(GamePlay board, MonsterExits exits)
{
    /// <summary>Until the slowest step has ended.</summary>
    private const float StepSeconds = 0.8f;

    private readonly HashSet<Candy> _done = [];
    private readonly List<MonsterPiece> _laughing = [];

    public IEnumerator<Wait> Run()
    {
        bool teleported = false;
        foreach (var cell in InOrder())
        {
            if (cell._Candy is not { Piece: MonsterPiece monster } candy || _done.Contains(candy))
                continue;
            if ((monster.FliesUp ? cell.TeleportEntry : cell.TeleportExit) is { } beyond && CanEnterByTeleport(beyond))
            {
                teleported = true;
                yield return board.Start(monster.FliesUp ? board.TradeThroughTeleport(beyond, cell) : board.TradeThroughTeleport(cell, beyond));
            }
            else if (FindStep(monster, cell) is { } target)
            {
                Step(monster, cell, target);
            }
        }
        if (!teleported && _done.Count == 0)
            yield break;

        if (_done.Count > 0)
            board.PlayClip("jellyMonMoveSound", 0.2f);
        yield return Wait.Seconds(_done.Count > 0 ? StepSeconds : 0.2f);
        _laughing.ForEach(static monster => monster.Animate("laugh"));
        if (_laughing.Count > 0)
            board.PlayClip("jellyMonLaugh", 0.2f);
        yield return board.Start(board.Settle());
    }

    /// <summary>Of all that stops a step, only a mine gives way to a monster that comes through a teleport.</summary>
    private static bool CanEnterByTeleport(BlockManager cell)
        => cell is { _BlockType.IsPlayable: true, _Candy.Kind: var kind } && !kind.Has(Trait.PassedByMonsters) && (kind == CandyKind.Mine || !kind.Has(Trait.StopsMonsters));

    /// <summary>Walkers before flyers. Of each, the foremost goes first, and those on teleports go last.</summary>
    private List<BlockManager> InOrder()
    {
        BlockManager[] plain = [.. board.Cells.Where(static cell => HoldsMonster(cell) && !IsTeleport(cell))];
        BlockManager[] onTeleports = [.. board.Rules.teleportColumns.SelectMany(static path => path).Where(static cell => HoldsMonster(cell) && IsTeleport(cell)).Distinct()];
        return
        [
            .. plain.Where(IsWalker).Reverse(), .. onTeleports.Where(IsWalker).Reverse(),
            .. plain.Concat(onTeleports).Where(static cell => !IsWalker(cell)),
        ];

        static bool HoldsMonster(BlockManager cell) => cell is { _BlockType.IsPlayable: true, _Candy.Piece: MonsterPiece };
        static bool IsTeleport(BlockManager cell) => (cell.TeleportEntry ?? cell.TeleportExit) is not null;
    }

    private static bool IsWalker(BlockManager cell) => cell._Candy?.Piece is MonsterPiece { FliesUp: false };

    private BlockManager? FindStep(MonsterPiece monster, BlockManager start)
    {
        for (var cell = start; monster.Ahead(cell) is { } next; cell = next)
        {
            if (IsBarred(cell, next))
                return null;
            if (next._Candy is { } candy && !candy.Kind.Has(Trait.PassedByMonsters) && (monster.FliesUp || !IsWalker(next)))
                return next;
        }
        return null;
    }

    /// <summary>A covered cell, a stick or a piece that keeps its place ends the way of a monster.</summary>
    private bool IsBarred(BlockManager from, BlockManager to)
        => to.IsCandyCell() && !to._BlockType.IsPlayable || board.StickInbetween(from, to) || to._Candy is { } piece && piece.Kind.Has(Trait.StopsMonsters);

    private void Step(MonsterPiece monster, BlockManager cell, BlockManager target)
    {
        var next = monster.Ahead(target);
        if (exits.Awaits(monster, target) || exits.Awaits(monster, next) || exits.Awaits(monster, monster.Ahead(next)))
            _laughing.Add(monster);
        _done.Add(monster.Candy);
        _done.Add(target._Candy!);
        if (monster.FliesUp)
        {
            board.Trade(cell, target, seconds: 0.4f, delay: 0.3f);
        }
        else
        {
            monster.Animate("move");
            board.Trade(cell, target, seconds: 0.3f, delay: 0.5f);
        }
        exits.LightUp(monster, target);
    }
}
