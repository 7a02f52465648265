using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Board.Damage;

/// <summary>Shows a cell with one layer less, with the crumbs and the sound of the layer that went.</summary>
internal sealed class LayerEffects(GamePlay board)
{
    /// <summary>Crumbs fly in front of everything on the board.</summary>
    private const float InFront = -5;

    private const float TrembleDegrees = 10;
    private const float TrembleSize = 0.14f;
    private const float TrembleSeconds = 0.28f;

    /// <summary>Shows a walnut with one layer less. A cascade step has at most one loud and one soft sound, however many layers break.</summary>
    public void Stone(BlockManager cell, StoneBreak look)
    {
        var pass = board.Pass;
        if (!(look.IsLoud ? pass.wallnutBreakFullDone : pass.wallnutBreakHalfDone))
            board.PlayClip(look.Sound);
        pass.wallnutBreakFullDone |= look.IsLoud;
        pass.wallnutBreakHalfDone |= !look.IsLoud;
        board.Start(ShowBreak(cell, look));
    }

    public void Jelly(BlockManager cell, int left)
    {
        cell.Show();
        Tremble(cell._BlockInnerSprite);
        board.PlayClip(left > 0 ? GamePlaySounds.doubleLayerJellySound : GamePlaySounds.singleLayerJellySound);
        board.SpawnEffect(left > 0 ? "double layer snow" : "glass particles", cell.Front);
    }

    /// <summary>Shows a candy whole again once its wire is gone.</summary>
    public void Freed(BlockManager cell)
    {
        cell.Show();
        if (cell._Candy is not { } candy)
            return;
        candy.Sprite.Enabled = true;
        candy.Sprite.Color = Tint.White;
        candy.Object.LocalPosition = candy.Object.LocalPosition with { Z = 0 };
        candy.Object.LocalScale = Vector3.One;
        board.PlayClip(GamePlaySounds.wireCandyBreak);
        board.SpawnEffect("wire_candy_white_new", cell.Front);
    }

    private IEnumerator<Wait> ShowBreak(BlockManager cell, StoneBreak look)
    {
        yield return Wait.NextFrame;
        cell.Show();
        Tremble(cell._BlockOuterSprite);
        board.SpawnEffect(look.Particle, cell._Block.Position with { Z = InFront });
    }

    /// <summary>Shakes what is left of a layer.</summary>
    private void Tremble(Sprite? layer)
    {
        if (layer is null || board.World.IsHeadless)
            return;
        layer.Object.PunchAngle(TrembleDegrees, TrembleSeconds, vibrations: 5);
        layer.Object.PunchScale(new Vector3(TrembleSize, TrembleSize, 0), TrembleSeconds, vibrations: 3);
    }
}
