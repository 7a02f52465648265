using Tundrelle.Game.Board.Display;
using Tundrelle.Game.Board.Elements.Shared.LargeObjects;
using Tundrelle.Game.Board.Match;
using Tundrelle.Game.Board.Numbers;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.BigBomb;

/// <summary>A cookie bomb with small bombs on it. When all are full it bursts and turns three or five plain candies into specials.</summary>
public sealed class BigBombElement : RingElement
{
    private const float TrailSeconds = 1;

    public override IEnumerable<GoalLook> Goals => [new(Order, "bigBombObj") { Message = "txt_levelObj_1", IsForTable = true }];

    protected override LevelGoal Order => LevelGoal.Order(26);

    protected override string SizeElement => "newRingSizeRow";

    public override LevelDocument Vary(LevelDocument level, Chance chance) => level with
    {
        Objects = level.Objects with { BigBombs = AnyRings(level.Grid, chance) },
        Prizes = level.Prizes with { BigBomb = chance.Coin() ? [] : [new(3, 30), new(5, 30)] },
    };

    protected override IReadOnlyList<Ring> RingsOf(LevelDocument level) => level.Objects.BigBombs;

    protected override SceneObject MakeView(RingggManager item) => SpawnRing(item, "Prefabs/GamePlay/bigBomb");

    protected override IEnumerator<Wait> End(RingggManager item)
    {
        Free(item);
        item.View?.Animate("finalBlow");
        yield return Wait.Seconds(1);
        ShowEffect("cookie_bomb_plate", item.View);
        Board.Hud.CheerMascot();
        Board.Hud.PlayGirl("Girl_Happy");
        Board.AddScore(BonusOf(item));
        Board.PlayClip("bigBombFullBreak");
        var plain = Board.ShuffledNormalBlocks();
        BlockManager[] targets = [.. plain.Take(item.IsBig ? 5 : 3)];
        if (item.View is { } view)
            Scatter(view, targets);
        yield return Wait.Seconds(TrailSeconds);
        var powers = new Odds(Level.Prizes.BigBomb);
        foreach (var cell in targets)
            Board.Start(Board.AddPowerEffectToCandy(cell, (SpecialType)powers.DrawOrAny(World.Rules, 1, 4)));
        yield return Wait.Seconds(0.5f);
    }

    private void Scatter(SceneObject bomb, BlockManager[] targets)
    {
        for (int i = 0; i < targets.Length; i++)
        {
            var trail = Board.SpawnEffect("bigBombTrail", bomb.Position - Vector3.UnitZ);
            Board.Flights.To(trail, targets[i]._Block.Position, TrailSeconds, bend: i % 2 == 0 ? 1.2f : -1.2f);
        }
        bomb.Destroy();
    }
}
