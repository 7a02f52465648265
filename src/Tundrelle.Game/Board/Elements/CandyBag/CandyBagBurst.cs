using Tundrelle.Game.Board.Match;
using Tundrelle.Game.Board.Numbers;

namespace Tundrelle.Game.Board.Elements.CandyBag;

/// <summary>A bag's last hit: it flies to the middle of the board and turns up to three plain candies into specials.</summary>
internal sealed class CandyBagBurst(GamePlay board)
{
    private const int Score = 5000;
    private const int Specials = 3;
    private const float BoltSeconds = 0.5f;

    /// <summary>The flights to the goal in one cascade step take a tenth of a second longer each, between these limits.</summary>
    private const int FirstTenths = 6;
    private const int LastTenths = 24;

    private readonly Odds _powers = new(board.Level.Prizes.CandyBag);
    private int _flightTenths = FirstTenths;

    public void BeginPass() => _flightTenths = FirstTenths;

    public IEnumerator<Wait> Run(Candy bag, BlockManager cell)
    {
        int color = bag.Color;
        board.AddScore(Score);
        board.Counters.Count(CandyBagElement.Order);
        var shock = board.Flights.CopyOf($"Prefabs/GamePlay/candy-bag-shock{color}", bag.Object.Position);
        board.Motion.Leave(bag);
        board.Remove(cell, bag);
        var candidates = board.ShuffledNormalBlocks();
        BlockManager[] targets = [.. candidates.Take(Specials)];

        var middle = board.Middle;
        shock?.MoveTo(middle with { Z = shock.Position.Z }, 0.6f).Ease(Ease.InOutSine).InRealTime();
        shock?.ScaleTo(1.5f, 0.6f).Ease(Ease.OutBack).InRealTime();
        yield return Wait.Seconds(0.7f);

        board.PlayClip("TwisterGeneratingPowersSound");
        board.SpawnEffect($"twister_halfTwo_{color}", middle with { Z = -5 });
        foreach (var target in targets)
            board.Flights.To(board.Flights.CopyOf($"Prefabs/GamePlay/candy-bag-bolt{color}", middle), target._Block.Position, BoltSeconds, bend: 0.6f);
        yield return Wait.Seconds(BoltSeconds);

        foreach (var target in targets.Where(static target => target._Candy is { IsPlain: true }))
            board.Start(board.AddPowerEffectToCandy(target, (SpecialType)_powers.DrawOrAny(board.World.Rules, 1, 4)));
        board.Start(CollectCandyBag(shock));
        yield return Wait.Seconds(0.5f);
    }

    private IEnumerator<Wait> CollectCandyBag(SceneObject? shock)
    {
        if (board.Outcome.gameComplete || !board.Level.Objectives.Asks(CandyBagElement.Order))
        {
            shock?.ScaleTo(0, 0.3f).Ease(Ease.InBack).OnEnd(() => shock.Destroy());
            yield break;
        }
        _flightTenths = _flightTenths < LastTenths ? _flightTenths + 1 : FirstTenths;
        float seconds = _flightTenths / 10f;
        shock?.Find("candy_bag_change-1")!.Destroy();
        shock?.ScaleTo(1, 0.15f);
        yield return Wait.Seconds(0.2f);
        board.Flights.ToGoal(shock, CandyBagElement.Order, seconds);
    }
}
