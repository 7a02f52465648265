using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Elements.Shared.LargeObjects;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.IceCake;

/// <summary>A party box with balloons. When all have burst it opens, and its cake flies to the goal.</summary>
public sealed class IceCakeElement : RingElement
{
    /// <summary>The scale at which the cake is shown in the middle of the board.</summary>
    private const float ShowScale = 1.8f;

    public override IEnumerable<GoalLook> Goals => [new(Order, "objRinggg") { Message = "txt_levelObj_2", IsForTable = true }];

    protected override LevelGoal Order => LevelGoal.Order(CakeOrder);

    protected override string SizeElement => "RingSizeRow";

    public override LevelDocument Vary(LevelDocument level, Chance chance)
        => level with { Objects = level.Objects with { Rings = AnyRings(level.Grid, chance) } };

    public override void Begin()
    {
        base.Begin();
        if (Standing.Count > 0 && Standing.All(static cake => cake.IsBig))
            Board.Goals.SetPicture(Order, "objRinggg2");
    }

    protected override IReadOnlyList<Ring> RingsOf(LevelDocument level) => level.Objects.Rings;

    protected override SceneObject MakeView(RingggManager item)
    {
        var view = SpawnRing(item, "Prefabs/GamePlay/ring");
        if (item.IsBig)
            view.Find<Sprite>("cake")!.PictureName = "cake-2";
        return view;
    }

    protected override IEnumerator<Wait> End(RingggManager item)
    {
        Free(item);
        var clips = item.View?.Get<StateMachine>();
        clips?.SetTrigger("full");
        yield return Wait.Seconds(1.5f);
        ShowEffect("box ribbon", item.View);
        clips?.SetTrigger("untie");
        yield return Wait.Seconds(0.5f);
        clips?.SetTrigger("open");
        Board.PlayClip("partyModeBoxOpen");
        yield return Wait.Seconds(1);
        var cake = Lift(item.View?.Find("cake"));
        item.View?.Destroy();
        ShowEffect("cake transition particle", cake);
        yield return Wait.Seconds(0.5f);
        cake?.ScaleTo(ShowScale, 0.5f).Only(Axes.XY).Ease(Ease.OutBack);
        cake?.MoveTo(Board.Middle, 0.5f).Only(Axes.XY);
        yield return Wait.Seconds(0.4f);
        Board.Hud.CheerMascot();
        ShowEffect("cake box oper", cake);
        Board.PlayClip("partyModeCakeBlast");
        yield return Wait.Seconds(1);
        Board.Hud.PlayGirl("Girl_Happy");
        Board.PlayClip("partyModeCakeCollect");
        FlyToGoal(cake, Order, cells: 2.4f);
        Board.Pending.After(FlightSeconds, () => RewardCake(item));
        yield return Wait.Seconds(0.4f);
    }

    private void RewardCake(RingggManager cake)
    {
        Board.AddScore(BonusOf(cake));
        Board.PlayClip("partyModeCakeLand");
    }
}
