using Tundrelle.Game.Board.Numbers;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.Monster;

/// <summary>The monsters that fly in from outside: walkers onto the highest plain candy, flyers onto the lowest.</summary>
internal sealed class MonsterArrivals(GamePlay board, MonsterElement monsters)
{
    private const float FlightSeconds = 1.5f;
    private const float SplashSeconds = 0.5f;

    private readonly List<Entry> _fromTop = EntriesOf(board.Level.MovingObjects.FromTop);
    private readonly List<Entry> _fromBottom = EntriesOf(board.Level.MovingObjects.FromBottom);

    /// <summary>A board without monsters gets only one out of turn in a move.</summary>
    private bool _hasComeOutOfTurn;

    private sealed class Entry(MovingObject settings)
    {
        public int Color => settings.Kind + 1;

        public Series Intervals { get; } = new(settings.Intervals);

        /// <summary>After this many moves with no monster on the board one comes out of turn; 0 for never.</summary>
        public int AddMove { get; } = settings.AddedMoves ?? 0;

        public int AddCounter { get; set; } = settings.AddedMoves ?? 0;

        public int Left { get; set; } = settings.Count;
    }

    public long State => _fromTop.Concat(_fromBottom).Aggregate(0L, static (state, entry) => state * 31 + entry.Left * 100 + entry.AddCounter);

    public IEnumerator<Wait> Run()
    {
        _hasComeOutOfTurn = false;
        yield return board.Start(Bring(_fromTop, fliesUp: false));
        yield return board.Start(Bring(_fromBottom, fliesUp: true));
    }

    private static List<Entry> EntriesOf(IEnumerable<MovingObject> side)
        => [.. side.Where(static item => item.Count != 0).Select(static item => new Entry(item))];

    private IEnumerator<Wait> Bring(List<Entry> side, bool fliesUp)
    {
        foreach (var entry in side.FindAll(IsDue))
        {
            var plain = board.GetNormalBlocks();
            if (plain.Count == 0)
                break;
            int row = plain[fliesUp ? ^1 : 0]._RowID;
            var cell = board.World.Rules.Pick(plain.FindAll(other => other._RowID == row));
            entry.Left--;
            yield return board.Start(FlyIn(cell, entry.Color, fliesUp));
            yield return Wait.Seconds(SplashSeconds);
        }
        side.RemoveAll(static entry => entry.Left == 0);
    }

    /// <summary>Counts the move for an entry, and tells whether its monster comes now.</summary>
    private bool IsDue(Entry entry)
    {
        if (entry.Intervals.TakeIfDue(board.Counters.MovesMade))
            return true;
        bool isWaiting = entry.AddMove != 0 && !_hasComeOutOfTurn && !board.Has<MonsterPiece>();
        if (isWaiting && entry.AddCounter != 0)
        {
            entry.AddCounter--;
            return false;
        }
        entry.AddCounter = entry.AddMove;
        _hasComeOutOfTurn |= isWaiting;
        return isWaiting;
    }

    private IEnumerator<Wait> FlyIn(BlockManager cell, int color, bool reverse)
    {
        if (board.Flights.CopyOf($"Prefabs/GamePlay/jelly_monster_small{color}", StartOf(cell, reverse)) is { } copy)
            Fly(copy, cell, reverse);
        board.SpawnEffect($"jelly_monster_target{color}", cell.Front);
        yield return Wait.Seconds(FlightSeconds);

        board.SpawnEffect($"jelly_monster_splash{color}", cell.Front);
        board.PlayClip("jellyMonEntry");
        if (cell is not { _BlockType.IsPlayable: true, _Candy: { IsPlain: true } candy })
            yield break;
        monsters.GenerateMovingObj(candy, color, reverse).Animate("land");
        board.Work.affectedBlockTemp.AddOnce(cell);
    }

    /// <summary>A walker drops onto its cell. A flyer swoops over the middle of the board, so that it is seen coming.</summary>
    private void Fly(SceneObject copy, BlockManager cell, bool isFlyer)
    {
        var end = cell._Block.Position with { Z = copy.Position.Z };
        copy.Find(isFlyer ? "walker" : "flyer")!.Destroy();
        if (isFlyer)
            copy.MoveAlong(FlightSeconds, board.Middle with { Z = end.Z }, end).Ease(Ease.Linear);
        else
            copy.MoveTo(end, FlightSeconds).Ease(Ease.InCubic);
        copy.ScaleTo(1, FlightSeconds).Ease(Ease.InQuad);
        copy.Destroy(FlightSeconds);
    }

    /// <summary>Out of view: straight above the cell, or for a flyer beyond the top corner on the cell's side.</summary>
    private Vector3 StartOf(BlockManager cell, bool reverse)
    {
        var view = board.World.View;
        float side = (view.HalfWidth + 2) * (cell._ColumnID < board.TotalColumnCount / 2 ? -1 : 1);
        return reverse ? new(side, view.HalfHeight - 1, 0) : new(cell._Block.Position.X, view.HalfHeight + 1, 0);
    }
}
