using Tundrelle.Game.Board.Motion.Gestures;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Board.Powers;

/// <summary>Exchanges any two candies, with or without a match. The rest of its move scores five times as much.</summary>
internal sealed class SwapPower(GamePlay board) : AimedPower(board, PowerId.Swap)
{
    private const int Score = 3000;
    private const float FlightSeconds = 1;
    private const float ReleaseSeconds = 0.5f;
    private const float RestSeconds = 0.7f;

    /// <summary>How far the two paths curve apart.</summary>
    private const float Bow = 0.8f;

    private readonly List<Grip> _picked = [];

    public override bool IsCommitted => _picked.Count > 0;

    public override float? HoldSeconds => null;

    public override bool Wiggles(BlockManager cell) => Holds(cell, Trait.WigglesForSwap);

    /// <summary>A first pick cannot be taken back, so it is refused when no second one is possible.</summary>
    public override bool Accepts(BlockManager cell)
        => Holds(cell, Trait.TakenBySwap) && (IsCommitted ? _picked[0].Cell != cell : Board.Cells.Any(other => other != cell && Holds(other, Trait.TakenBySwap)));

    public override bool Pick(BlockManager cell)
    {
        if (!IsCommitted)
        {
            Board.AddScore(Score);
            Board.Turn.PowerMultiplier = Multiplier;
            Board.PlayClip(GamePlaySounds.iceCreamDrag);
        }
        var hand = Board.SpawnView("Prefabs/GamePlay/swap-power-in-gameplay", cell._Candy!.Object);
        hand?.Name = $"hand{_picked.Count + 1}";
        _picked.Add(new Grip(cell, hand, new Lift()));
        Board.Motion.Play(cell._Candy!, _picked[^1].Lift);
        return _picked.Count == 2;
    }

    public override IEnumerator<Wait> Strike(BlockManager cell) => Exchange(_picked[0].Cell, cell);

    public override void Abandon() => LetGo();

    private IEnumerator<Wait> Exchange(BlockManager startBlock, BlockManager endBlock)
    {
        Board.PlayClip(GamePlaySounds.swapPower);
        Fly(startBlock, endBlock);
        Fly(endBlock, startBlock);
        yield return Wait.Seconds(FlightSeconds);
        LetGo();
        Board.PlayClip(GamePlaySounds.candyLandSound);
        Announce(startBlock, endBlock);
        yield return Wait.Seconds(ReleaseSeconds);
        (startBlock._Candy, endBlock._Candy) = (endBlock._Candy, startBlock._Candy);
        Board.Work.LookAgain(startBlock);
        Board.Work.LookAgain(endBlock);
        yield return Wait.Seconds(RestSeconds);
    }

    /// <summary>The board rests before it matches. Meanwhile the lines that the two have completed light up, towards the new candy.</summary>
    private void Announce(BlockManager first, BlockManager second)
    {
        const float delay = 0.15f;
        const float gap = 0.07f;
        if (Board.World.IsHeadless)
            return;
        // The candies lie in each other's cells already, but the cells do not know it yet.
        (first._Candy, second._Candy) = (second._Candy, first._Candy);
        foreach (var cell in (BlockManager[])[first, second])
        {
            var line = Board.ForeseeMatch(cell).SelectMany(static list => list).Where(static other => other._Candy is not null).ToList();
            if (line.Count == 0)
                continue;
            int longest = line.Max(DistanceTo);
            foreach (var other in line)
                Board.Motion.Play(other._Candy!, new Foresight(delay + gap * (longest - DistanceTo(other)), ReleaseSeconds + RestSeconds, trembles: false));
            Board.Motion.Play(cell._Candy!, new Foresight(delay + gap * longest, ReleaseSeconds + RestSeconds, trembles: true));

            int DistanceTo(BlockManager other) => Math.Abs(other._RowID - cell._RowID) + Math.Abs(other._ColumnID - cell._ColumnID);
        }
        (first._Candy, second._Candy) = (second._Candy, first._Candy);
    }

    /// <summary>Each candy curves to its own left, so the two pass each other in any direction.</summary>
    private void Fly(BlockManager from, BlockManager to)
    {
        var (start, end) = (from._Block.LocalPosition, to._Block.LocalPosition);
        var along = Vector3.Normalize(end - start);
        var candy = from._Candy!.Object;
        candy.StopTweens();
        candy.MoveLocalAlong(FlightSeconds, (start + end) / 2 + new Vector3(-along.Y, along.X, 0) * Bow, end).Ease(Ease.InOutSine)
            .OnEnd(() => Board.SpawnEffect("sugar landing", to._Block.Position with { Z = -5 }));
    }

    private void LetGo()
    {
        foreach (var (_, hand, lift) in _picked)
        {
            lift.End();
            hand?.RestartTween("release", below: true);
            hand?.Destroy(ReleaseSeconds);
        }
        _picked.Clear();
    }

    private sealed record Grip(BlockManager Cell, SceneObject? Hand, Lift Lift);
}
