using Tundrelle.Game.Board.Elements.Shared.Bosses;
using Tundrelle.Game.Board.Elements.Shared.BuriedObjects;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.Worm;

/// <summary>Worms lie under glass. One whose cells are all cleared jumps to the boss and heals it.</summary>
public sealed class WormElement : BuriedElement
{
    private const float DimSeconds = 2.5f;

    protected override IEnumerable<FlippableObject> Placed => Level.Objects.Worms.Select(static place => new FlippableObject(place, IsFlipped: false));

    public override bool IsIn(LevelDocument level) => level.Objects.Worms.Count > 0;

    public override LevelDocument Vary(LevelDocument level, Chance chance)
        => level with { Objects = level.Objects with { Worms = AnyLines(level.Grid, chance) } };

    public override int Worth(BlockManager cell) => cell.JellyLayers > 0 && Opponent is not null && LiesUnder(cell) ? -4 : 0;

    /// <summary>Releases the worms that have come free, one after another. The cascade waits for it.</summary>
    public IEnumerator<Wait> Release()
    {
        while (TakeFree() is { } worm)
        {
            int health = worm.Cells.Count switch { 3 => 4, 2 => 2, _ => 0 };
            var boss = BossElement.Of(Board);
            boss?.TotalAddedMoleHealth += health;
            yield return Board.Start(Jump(worm));
            if (boss is not null)
                yield return Board.Start(boss.IncreaseMoleHealth(health));
        }
    }

    protected override BuriedCover LayCover(Buried buried, int index)
    {
        var cell = buried.Cells[index];
        int fromLeft = buried.IsUpright ? buried.Cells.Count - 1 - index : index;
        var cover = Board.Lay(cell, new WormCover(fromLeft == 0 ? 1 : fromLeft == buried.Cells.Count - 1 ? 3 : 2), cell._BlockType);
        cell._BlockInnerSprite?.Object.LocalAngle = AngleOf(buried);
        return cover;
    }

    protected override SceneObject Spawn(Buried buried, SceneObject parent)
    {
        var view = World.Spawn(buried.IsBig ? "Prefabs/GamePlay/big_worm" : "Prefabs/GamePlay/small_worm", parent);
        view.LocalAngle = AngleOf(buried);
        view.Find("head")!.LocalAngle = -view.LocalAngle;
        return view;
    }

    private static float AngleOf(Buried worm) => worm.IsUpright ? 90 : 0;

    private IEnumerator<Wait> Jump(Buried worm)
    {
        var view = Board.Flights.CopyOf(worm.IsBig ? "Prefabs/GamePlay/big_worm_free" : "Prefabs/GamePlay/small_worm_free", worm.Centre);
        view?.LocalAngle = AngleOf(worm);
        var body = view?.Get<WormAnimationController>();
        body?.Wake(worm.IsUpright);
        Board.PlayClip(MoleAudio._mole_WormRelease);
        yield return Wait.Seconds(0.07f);
        if (Opponent is { } boss)
        {
            Board.BlackBgAnimForButterfly1(DimSeconds);
            body?.Coil();
            yield return Wait.Seconds(0.41f);
            body?.JumpTo(boss.Target, seconds: 1);
            Board.PlayClip(MoleAudio._mole_WormHitmole);
            yield return Wait.Seconds(1);
            Board.SpawnEffect("green-worm_splash", boss.Target);
            Board.PlayClip(MoleAudio._mole_WormSplash);
            yield return Wait.Seconds(0.07f);
        }
        view?.Destroy();
    }
}
