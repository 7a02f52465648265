namespace Tundrelle.Game.Screens.Map.Lands.Ornaments;

public enum SwayKind
{
    /// <summary>Tilts and rises.</summary>
    Balloon,

    /// <summary>Rises or sinks.</summary>
    Cloud,

    /// <summary>Drifts in a random direction, or stands still.</summary>
    Clouds,
}

/// <summary>Sways a balloon, a cloud or something afloat back and forth.</summary>
public sealed class s_ballonAnimation : TimedOrnament
{
    private const float CloudWay = 15;
    private const float TiltSeconds = 3;

    private static readonly float[] s_draws = [-1.5f, -1, 0, -1, 1.5f];

    private (Vector2 Way, float Seconds, float Delay) _sway;

    public SwayKind kind { get; set; }

    protected override void OnFirstFrame()
    {
        var chance = World.Looks;
        _sway = kind switch
        {
            SwayKind.Balloon => (new Vector2(0, 10), 5, 0),
            SwayKind.Cloud => (new Vector2(0, chance.Coin() ? CloudWay : -CloudWay), 5, chance.Range(0, 2)),
            _ => (new Vector2(chance.Pick(s_draws), chance.Pick(s_draws)) * CloudWay, 4, Math.Max(chance.Pick(s_draws), 0)),
        };
    }

    protected override void Pose()
    {
        MoveBy(_sway.Way * BackAndForth(Age - _sway.Delay, _sway.Seconds));
        if (kind == SwayKind.Balloon)
            Object.LocalAngle = 3 * BackAndForth(Age, TiltSeconds);
    }
}
