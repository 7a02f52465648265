using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Binding;
using Tundrelle.Game.Board.Elements.Bosses;

namespace Tundrelle.Game.Board.Elements.Worm;

/// <summary>Moves a freed worm. It lies along its object's x axis, so the same clips serve every direction.</summary>
public sealed class WormAnimationController : Component
{
    private const float Bow = 1.5f;

    public Skeleton? Body { get => field.Live(); set; }

    /// <summary>It rises from the board and draws itself together.</summary>
    public void Coil()
    {
        PlayWormAnimation("Worm_Release", loops: false, speed: 1.4f);
        Object.ScaleTo(1.3f, 0.3f).Only(Axes.XY).Ease(Ease.OutBack);
    }

    public void JumpTo(Vector3 target, float seconds)
    {
        PlayWormAnimation("Worm_Flight", loops: true, speed: 1.5f);
        bool isFromRight = Object.Position.X > target.X;
        var bow = World.View.IsLandscape ? new Vector2(0, 1.5f * Bow) : new Vector2(isFromRight ? Bow / 2 : -Bow / 2, Bow);
        // Mirrored, so that its face stays upright on the way to the left.
        if (isFromRight)
            Body?.Object.LocalScale *= new Vector3(1, -1, 1);
        Object.FlyTo(target, bow, seconds, nose: 0);
        Object.ScaleTo(0.55f, seconds).Only(Axes.XY).Ease(Ease.InQuad);
    }

    private void PlayWormAnimation([NamesContent(ContentKind.Clip, "worm/")] string clip, bool loops, float speed)
    {
        Body?.TimeScale = speed;
        Body?.Play(clip, loops);
    }
}
