using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Elements.Shared.LargeObjects;
using Tundrelle.Game.Level.Documents;
using ConeEntry = Tundrelle.Game.Level.Documents.Cone;

namespace Tundrelle.Game.Board.Elements.Cone;

/// <summary>A large ornament that takes up cells. Nothing damages or completes it, so its order cannot be met.</summary>
public sealed class ConeElement : LargeElement<ConeManager>
{
    private const int Side = 2;

    /// <summary>How many flavours each design has.</summary>
    public static IReadOnlyList<int> Looks { get; } = [2, 4, 4, 2];

    public static LevelGoal Order => LevelGoal.Order(41);

    public override IEnumerable<GoalLook> Goals => [new(Order, "Delicious1_1", IsReachable: false) { Message = "txt_levelObj_1", IsForTable = true }];

    /// <summary>A shape without a design of its own takes three cells each way.</summary>
    public static Footprint FootprintOf(Placement place)
    {
        int side = place.Rows.Number >= 1 && place.Rows.Number <= Looks.Count ? Side : Side + 1;
        return place.Rows.IsShape ? Footprint.Rectangle(place.Anchor, side, side) : Footprint.Rectangle(place);
    }

    public override bool IsIn(LevelDocument level) => level.Objects.Cones.Count > 0;

    public override LevelDocument Vary(LevelDocument level, Chance chance) => level with
    {
        Objects = level.Objects with
        {
            Cones = [.. AnyPlaces(level.Grid, chance, Looks.Count + 1).Select(place => new ConeEntry(place, ObjectSize.Shape(chance.Range(1, 5))))],
        },
    };

    public override void Begin()
    {
        base.Begin();
        if (Standing is [.., var last])
            Board.Goals.SetPicture(Order, last.Picture);
    }

    protected override IEnumerable<ConeManager> Read() => Level.Objects.Cones.Select(static cone => new ConeManager(FootprintOf(cone.Place), PictureOf(cone)));

    protected override SceneObject MakeView(ConeManager item)
    {
        var view = Spawn(item, "Prefabs/GamePlay/cone", Side, Side);
        view.Find<Sprite>("ConeObjective")!.PictureName = item.Picture;
        return view;
    }

    protected override IEnumerator<Wait> End(ConeManager item)
    {
        Free(item);
        var ornament = Lift(item.View?.Find("ConeObjective"));
        ornament?.ScaleTo(ornament.LocalScale * 1.4f, 0.6f).Only(Axes.XY).Ease(Ease.OutBack);
        item.View?.ScaleTo(0, 0.5f).Only(Axes.XY).Ease(Ease.InBack).After(0.3f);
        ShowEffect("cake transition particle", ornament);
        Board.PlayClip("partyModeCakeCollect");
        yield return Wait.Seconds(1);
        FlyToGoal(ornament, Order, Side);
        item.View?.Destroy();
    }

    private static string PictureOf(ConeEntry cone)
    {
        int design = Math.Clamp(cone.Place.Rows.Number, 1, Looks.Count);
        return $"Delicious{design}_{Math.Clamp(cone.Variation.Number, 1, Looks[design - 1])}";
    }
}
