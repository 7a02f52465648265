using Tundrelle.Game.Board.Effects;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.Boosters;

/// <summary>Throws a pooled picture in a high arc onto a cell and returns it to the pool. What happens there is the caller's rule.</summary>
public sealed class SlerpTestPinkWormTrail : Component
{
    public const float timeToTravel = 1;

    /// <summary>The picture is this much larger at the top of its arc.</summary>
    private const float Swell = 0.7f;

    /// <summary>The arc stays this far below the upper edge of the view.</summary>
    private const float Headroom = 1.3f;

    public void startAnimation(Vector3 endPos)
    {
        var size = Object.LocalScale;
        float room = World.View.HalfHeight - Headroom - (Object.Position.Y + endPos.Y) / 2;
        var bending = new Vector2(0, Math.Min(room, World.Looks.Range(2.5f, 3f)));
        World.Tweens.Value(Object, 0, 1, timeToTravel, done => Object.LocalScale = size * (Math.Min(1, 0.4f + 4 * done) + Swell * MathF.Sin(MathF.PI * done)))
            .Ease(Ease.Linear);
        Object.FlyTo(endPos, bending, timeToTravel).OnEnd(() => ParticleSpawner.ParticlePool.Despawn(Object));
    }
}
