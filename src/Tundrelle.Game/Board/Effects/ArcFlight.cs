namespace Tundrelle.Game.Board.Effects;

/// <summary>Flies an object along an arc, which bows out furthest halfway.</summary>
internal static class ArcFlight
{
    /// <summary>In front of the board and the boss.</summary>
    public const float Depth = -7.5f;

    /// <summary>The part of the flight in which the object swings from its first angle to its heading.</summary>
    private const float Swing = 0.25f;

    /// <param name="nose">The angle at which the object's picture points, if it turns to where it flies: 0 right, 90 up.</param>
    public static Tween FlyTo(this SceneObject thing, Vector3 target, Vector2 bow, float seconds, float? nose = null)
    {
        var start = thing.Position;
        float firstAngle = thing.LocalAngle;
        return thing.World.Tweens.Value(thing, 0, 1, seconds, done =>
        {
            thing.Position = Vector3.Lerp(start, target, done) + new Vector3(bow * MathF.Sin(MathF.PI * done), 0);
            if (nose is null)
                return;
            var heading = target - start + new Vector3(bow * MathF.PI * MathF.Cos(MathF.PI * done), 0);
            float turn = MathF.IEEERemainder(float.RadiansToDegrees(MathF.Atan2(heading.Y, heading.X)) - nose.Value - firstAngle, 360);
            thing.LocalAngle = firstAngle + turn * Math.Min(1, done / Swing);
        }).Ease(Ease.Linear);
    }
}
