using Tundrelle.Game.Board.Elements.Shared.Bosses;
using Tundrelle.Game.Board.Elements.Shared.BuriedObjects;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.Rocket;

/// <summary>Rockets lie under jelly; level files call them bears. One whose cells are all cleared flies at the boss.</summary>
public sealed class RocketElement : BuriedElement
{
    private const float FuseSeconds = 0.7f;

    protected override float CandySize => 0.84f;

    protected override IEnumerable<FlippableObject> Placed => Level.Objectives.Has(Objective.Bears) ? Level.Objects.Bears : [];

    public override bool IsIn(LevelDocument level) => level.Objectives.Has(Objective.Bears);

    public override LevelDocument Vary(LevelDocument level, Chance chance) => level with
    {
        Objectives = level.Objectives.Adding(Objective.Bears),
        Objects = level.Objects with { Bears = [.. AnyLines(level.Grid, chance).Select(place => new FlippableObject(place, chance.Coin()))] },
    };

    public override int Worth(BlockManager cell) => cell.JellyLayers > 0 && LiesUnder(cell) ? 10 : 0;

    /// <summary>Fires the rockets that have come free, one after another. The cascade goes on meanwhile.</summary>
    public void checkForBossObjectiveCompletion()
    {
        if (TakeFree() is { } first)
            Board.Pending.Run(FireFrom(first));
    }

    protected override BuriedCover LayCover(Buried buried, int index)
        => Board.Lay(buried.Cells[index], new RocketCover(), buried.Cells[index]._BlockType);

    protected override SceneObject Spawn(Buried buried, SceneObject parent)
    {
        var view = World.Spawn(buried.IsBig ? "Prefabs/GamePlay/big_rocket" : "Prefabs/GamePlay/small_rocket", parent);
        view.LocalAngle = AngleOf(buried);
        // The picture is lit from its left, which a turned rocket would have on the right or below.
        view.LocalScale = new Vector3(buried.IsFlipped ? -1 : 1, 1, 1);
        return view;
    }

    private static float AngleOf(Buried rocket) => (rocket.IsUpright ? 0 : -90) + (rocket.IsFlipped ? 180 : 0);

    private IEnumerator<Wait> FireFrom(Buried first)
    {
        for (var rocket = first; rocket is not null; rocket = TakeFree())
        {
            var (damage, score) = rocket.Cells.Count switch { 3 => (8, 1000), 2 => (5, 500), _ => (0, 0) };
            Board.AddScore(score);
            if (BossElement.Of(Board) is { HasHealth: true } boss)
                boss.TotalReducedMoleHealth += damage;
            Board.PlayClip(MoleAudio._mole_Rocketfree);
            var flight = new FlyingRocket(Board, rocket.IsBig, rocket.Centre, AngleOf(rocket));
            yield return Board.Start(flight.Ignite(FuseSeconds));
            yield return Board.Start(flight.FlyAt(Opponent is { HasHealth: true } target ? target : null));
            BossElement.Of(Board)?.reduceMoleHealth(damage);
        }
    }
}
