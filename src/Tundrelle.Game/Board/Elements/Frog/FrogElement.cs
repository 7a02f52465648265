using Tundrelle.Game.Board.Gravity.Top;
using Tundrelle.Game.Board.Numbers;
using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.Frog;

/// <summary>Every few moves each frog jumps one cell and crushes what stands there.</summary>
public sealed class FrogElement : Element
{
    private const float HopInterval = 3.2f;

    public override IEnumerable<(CandyKind, Trait)> Traits => [(CandyKind.SpecialRock, HammerProof | BarsFrogs | BarsIceBags | PassedByMonsters)];

    public override IEnumerable<int> FileIds => [12];

    public override IEnumerable<TopKind> TopKinds => [new(4)];

    public override LevelDocument Vary(LevelDocument level, Chance chance) => level with { Counters = level.Counters with { Rock = chance.Range(0, 4) } };

    public override void Begin()
    {
        if (!World.IsHeadless)
            Board.Start(CallFrogAnimation());
    }

    public override void Place(BlockManager cell, Candy candy, int fileId) => GenerateSpecialRock(candy);

    public override void Enter(TopArrival arrival, int kind) => GenerateSpecialRock(arrival.Candy);

    public FrogPiece GenerateSpecialRock(Candy candy)
        => Board.Dress(candy, new FrogPiece(World.Rules.Pick(Enum.GetValues<FrogDirection>())), CandyKind.SpecialRock, CandyLook.SpecialRock);

    internal IEnumerator<Wait>? TakeTurn() => Series.IsDue(Level.Counters.Rock ?? 0, Board.Counters.MovesMade) ? MoveRock() : null;

    /// <summary>All jump at once. Candies fall only after the landing, because the fall may move the frogs too.</summary>
    private IEnumerator<Wait> MoveRock()
    {
        if (!new FrogJumps(Board).Start())
            yield break;
        if (!World.IsHeadless)
            Board.Later(1.2f, () => AnyFrog()?.StartFaceAnimation());
        yield return Wait.Seconds(FrogJumps.Seconds);
        yield return Board.Start(Board.Settle());
    }

    private s_frogAnimation? AnyFrog() => Board.All<FrogPiece>() is { Count: > 0 } frogs ? World.Looks.Pick(frogs).Figure : null;

    private IEnumerator<Wait> CallFrogAnimation()
    {
        while (true)
        {
            yield return Wait.Seconds(HopInterval);
            if (AnyFrog() is { JumpAnimationRunning: false } frog)
                frog.StartJumpContinueAnimation();
        }
    }
}
