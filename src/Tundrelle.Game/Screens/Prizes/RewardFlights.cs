using Tundrelle.Game.Board.Effects;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Screens.Prizes;

/// <summary>How rewards are seen to leave a box. Grant the reward before its flight.</summary>
public static class RewardFlights
{
    private const float StartScale = 0.35f;

    private const float Arch = 230;

    /// <summary>Throws an icon from a world position to the place where it stands now. It is hidden until it starts.</summary>
    /// <param name="arch">The height of the fountain's arc, in units of the icon's parent.</param>
    public static Tween SpringFrom(this SceneObject icon, Vector3 start, float seconds, float delay = 0, float arch = Arch)
    {
        var (from, place, size) = (icon.Parent!.ToLocal(start), icon.LocalPosition, icon.LocalScale);
        icon.LocalScale = Vector3.Zero;
        return icon.World.Tweens.Value(icon, 0, 1, seconds, done =>
        {
            float swell = MathF.Sin(MathF.PI * done);
            icon.LocalPosition = Vector3.Lerp(from, place, done) with { Z = place.Z } + new Vector3(0, arch * swell, 0);
            icon.LocalScale = size * (float.Lerp(StartScale, 1, done) + 0.45f * swell);
        }).Ease(Ease.Linear).After(delay).OnEnd(() =>
        {
            icon.PunchScale(size * new Vector3(0.2f, -0.2f, 0), 0.35f, vibrations: 6);
            if (!icon.World.IsHeadless)
                ParticleSpawner.ParticlePool.Spawn("count increase gift event", place: icon.Position with { Z = -1 });
        });
    }

    /// <summary>Flies to a world position in a high arc that leans a little to one side.</summary>
    public static Tween ArcTo(this SceneObject thing, Vector3 target, float seconds)
    {
        var looks = thing.World.Looks;
        float room = Math.Max(0, thing.World.View.HalfHeight - 1.5f - (thing.Position.Y + target.Y) / 2);
        return thing.FlyTo(target with { Z = thing.Position.Z }, new(looks.Range(-0.6f, 0.6f), Math.Min(room, looks.Range(2f, 2.5f))), seconds);
    }

    /// <summary>Flies one coin between two world positions, then removes it.</summary>
    public static Tween Coin(SceneObject parent, Vector3 from, Vector3 target, float seconds)
    {
        var coin = parent.World.Spawn("Parts/FlyingCoin", parent);
        coin.Position = from;
        coin.Destroy(seconds + World.StepSeconds);
        return coin.ArcTo(target, seconds);
    }
}
