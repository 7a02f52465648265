using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Screens.Hud.Scenery;

/// <summary>Appears, goes its way, vanishes, and after a pause comes again: a gull, a snowflake, a streak in falling syrup, a train.</summary>
public sealed class PassingPart : BackgroundPart
{
    private const float WingStroke = 0.4f;

    /// <summary>Seconds before it comes again; 0 for a thing that is always there.</summary>
    public float Pause { get; set; }

    /// <summary>The share of its way on which it appears, and on which it vanishes again.</summary>
    public float Fades { get; set; } = 0.1f;

    /// <summary>The share of its way on which it comes to its place. What crosses the whole window has it in the middle, where it is seen.</summary>
    public float Approach { get; set; }

    /// <summary>Its scale where it appears and where it vanishes, e.g. for steam; zero if it does not change.</summary>
    public Vector2 Scales { get; set; }

    /// <summary>Seconds from one beat of its wings to the next; 0 when it has none.</summary>
    public float BeatSeconds { get; set; }

    private OpacityGroup? _group;

    /// <summary>That of its picture, or of all its pictures.</summary>
    private float Opacity
    {
        set
        {
            if (_group is not null)
                _group.Alpha = value;
            else
                Picture!.Alpha = value;
        }
    }

    public override void Pose(float time)
    {
        float round = Seconds + Pause;
        float way = (time / round + Phase) % 1 * round / Seconds;
        Opacity = Math.Clamp(MathF.Min(way, 1 - way) / Fades, 0, 1);
        if (way >= 1)
            return;
        Rect.AnchoredPosition = Home + By * (way - Approach);
        Object.LocalAngle = Turn * way;
        if (Scales != Vector2.Zero)
            Object.LocalScale = new Vector3(new Vector2(float.Lerp(Scales.X, Scales.Y, way)), 1);
        if (BeatSeconds > 0)
            Object.LocalScale = Object.LocalScale with { Y = Object.LocalScale.X * (1 - WingStroke * MathF.Pow(MathF.Sin(time / BeatSeconds * MathF.PI), 2)) };
    }

    public override void Rest()
    {
        if (Pause > 0)
            Opacity = 0;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _group = Get<OpacityGroup>();
    }
}
