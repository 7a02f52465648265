using Tundrelle.Game.Board.Elements.BigCounter;
using Tundrelle.Game.Board.Elements.Shared.Hazards;
using Tundrelle.Game.Board.Gravity.Top;
using Tundrelle.Game.Board.Numbers;
using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.Counter;

/// <summary>
/// Imps that count the moves down and burst at 0, unless they are matched first. A small one leaves a hazard. The big ones
/// count in the same turn.
/// </summary>
public sealed class CounterElement : Element
{
    /// <summary>The numbers of colour 1; the other six follow.</summary>
    private const int FirstFileId = 116;
    private const int FirstTopKind = 64;

    private const int LastUnlistedHazard = 26;
    private const int BurstScore = 500;

    private const float SwellSeconds = 0.3f;

    /// <summary>From the burst until what it leaves lies on the board, and from then until candies fall.</summary>
    private const float SplashSeconds = 0.4f;
    private const float RestSeconds = 0.45f;

    /// <summary>Turns so far; the imps laugh in every second one.</summary>
    private int _laughCounter;

    public override IEnumerable<(CandyKind, Trait)> Traits
        => [(CandyKind.Counter, Swaps | Clicks | Matches | SeeksMatches | Hinted | StaysInView | SparedByChocolate)];

    public override IEnumerable<int> FileIds => InAllColors(FirstFileId);

    public override IEnumerable<TopKind> TopKinds => InAllColors(FirstTopKind, TopRule.Single);

    private CountList Counts => field ??= new(Level.Counters.CounterObjects);

    private Odds Hazards => field ??= new(Level.Prizes.NegativeBug);

    public override LevelDocument Vary(LevelDocument level, Chance chance) => chance.Coin() ? level : level with
    {
        Prizes = level.Prizes with { NegativeBug = [.. Enumerable.Range(0, 8).Select(_ => new WeightedId(chance.Range(0, 35), WeightedId.Unset))] },
    };

    public override void Place(BlockManager cell, Candy candy, int fileId)
        => GenerateCounterCandy(candy, fileId - FirstFileId + 1, Counts.Next(), isBigCounter: false);

    public override void Enter(TopArrival arrival, int kind) => Enter(arrival.Candy, kind, kind - FirstTopKind + 1, isBigCounter: false);

    public CounterPiece GenerateCounterCandy(Candy Candy, int candyNo, int count, bool isBigCounter)
        => Board.Dress(Candy, new CounterPiece(count, isBigCounter), CandyKind.Counter, color: candyNo);

    public override void BeginMove() => Board.All<CounterPiece>().ForEach(static counter => counter.IsNew = false);

    /// <summary>The turn of all counters, small and big. Those under a cover and those that have just entered keep their number.</summary>
    public IEnumerator<Wait> CountDown()
    {
        var counters = Board.All<CounterPiece>();
        if (counters.Count == 0)
            yield break;
        bool laughs = _laughCounter++ % 2 == 0;
        counters.RemoveAll(static counter => counter.IsNew || counter.Count <= 0 || !counter.Cell!._BlockType.IsPlayable);
        counters.ForEach(counter => counter.Tick(laughs));
        if (laughs && counters.Exists(static counter => counter.Count > 0))
            Board.PlayClip("CounterObjectLaughSound");
        counters.RemoveAll(static counter => counter.Count > 0);
        if (counters.Count == 0)
        {
            yield return Wait.Seconds(SwellSeconds);
            yield break;
        }
        yield return Board.Start(Burst(counters));
        yield return Board.Start(Board.Settle());
    }

    /// <summary>The nearer its burst, the more a counter is worth.</summary>
    public override int Worth(BlockManager cell) => cell._Candy?.Piece is CounterPiece counter ? 6 + 24 / Math.Max(1, counter.Count) : 0;

    /// <summary>A counter from the top sits out the move in which it enters, if the level gives its kind a count.</summary>
    internal void Enter(Candy candy, int kind, int color, bool isBigCounter)
        => GenerateCounterCandy(candy, color, Board.Top.NextCount(kind), isBigCounter).IsNew = Board.Top.Find(kind) is { Counts.IsEmpty: false };

    private IEnumerator<Wait> Burst(List<CounterPiece> counters)
    {
        using var hold = Board.Work.HoldTimer();
        Board.AddScore(counters.Count * BurstScore);
        Board.PlayClip("CounterObjectAnngrySound");
        yield return Wait.Seconds(SwellSeconds);

        Board.PlayClip("CounterObjectBlastSound");
        var remains = new List<Action>();
        foreach (var counter in counters)
        {
            if (counter.Cell is not { } cell)
                continue;
            int color = counter.Candy.Color;
            if (!counter.IsBig)
                Board.SpawnEffect($"counter_{color}_blast", cell.Front);
            Board.Remove(cell, counter.Candy);
            Board.Work.LookAgain(cell);
            if (!Board.Outcome.gameComplete)
                remains.Add(counter.IsBig ? Board.Elements.Get<BigCounterElement>().CounterBigGeneration(cell, color) : () => LeaveHazard(cell));
        }
        yield return Wait.Seconds(SplashSeconds);
        remains.ForEach(static lay => lay());
        yield return Wait.Seconds(RestSeconds);
    }

    private void LeaveHazard(BlockManager b)
        => HazardTable.Apply(Board, b, Hazards.DrawOrFirst(World.Rules, 0, LastUnlistedHazard), HazardSource.Counter);
}
