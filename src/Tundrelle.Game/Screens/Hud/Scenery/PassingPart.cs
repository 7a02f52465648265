namespace Tundrelle.Game.Screens.Hud.Scenery;

/// <summary>Appears, goes its way, vanishes, and after a pause comes again: a gull, a snowflake, a streak in falling syrup.</summary>
public sealed class PassingPart : BackgroundPart
{
    private const float WingStroke = 0.4f;

    /// <summary>Seconds before it comes again; 0 for a thing that is always there.</summary>
    public float Pause { get; set; }

    /// <summary>The share of its way on which it appears, and on which it vanishes again.</summary>
    public float Fades { get; set; } = 0.1f;

    /// <summary>Seconds from one beat of its wings to the next; 0 when it has none.</summary>
    public float BeatSeconds { get; set; }

    public override void Pose(float time)
    {
        float round = Seconds + Pause;
        float way = (time / round + Phase) % 1 * round / Seconds;
        Picture!.Alpha = Math.Clamp(MathF.Min(way, 1 - way) / Fades, 0, 1);
        if (way >= 1)
            return;
        Rect.AnchoredPosition = Home + By * way;
        Object.LocalAngle = Turn * way;
        if (BeatSeconds > 0)
            Object.LocalScale = Object.LocalScale with { Y = Object.LocalScale.X * (1 - WingStroke * MathF.Pow(MathF.Sin(time / BeatSeconds * MathF.PI), 2)) };
    }

    public override void Rest()
    {
        if (Pause > 0)
            Picture!.Alpha = 0;
    }
}
