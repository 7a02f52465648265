namespace Tundrelle.Game.Board.Motion.Ways;

/// <summary>A swap without a match: the pictures go there and straight back, and the dragged candy shakes.</summary>
internal sealed class Refusal(Vector2 home, Vector2 other, bool isInFront) : Way
{
    private const float OneWay = 0.13f;
    private const float ShakeStart = 0.24f;
    private const float ShakeSeconds = 0.3f;
    private const float ShakeDegrees = 11;
    private const float ShakeAside = 0.035f;
    private const float Shakes = 2.5f;
    private const float Nearer = 0.1f;

    /// <summary>The earliest time at which the candy itself, which moves more slowly, is back on its cell.</summary>
    private const float EarliestReturn = 0.5f;
    private const float Near = 1e-3f;

    public override bool Show(ref CandyPose pose)
    {
        bool isHome = Time > EarliestReturn && Vector2.Distance(pose.Place, home) < Near && MathF.Abs(pose.Scale.X - 1) < Near;
        float away = Eased(0, OneWay, Ease.OutQuad) - Eased(OneWay, OneWay, Ease.InOutQuad);
        pose.Place = Vector2.Lerp(home, other, away);
        pose.Scale = Vector2.One * (1 + (isInFront ? Nearer : -Nearer) * away);
        pose.IsInFront = isInFront && away > 0;
        if (isInFront)
        {
            float part = Part(ShakeStart, ShakeSeconds);
            float shake = (1 - part) * MathF.Sin(MathF.Tau * Shakes * part);
            pose.Tilt = ShakeDegrees * shake;
            pose.Place.X -= ShakeAside * shake;
        }
        return !isHome;
    }
}
