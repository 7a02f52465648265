namespace Tundrelle.Game.Board.Motion.Ways;

/// <summary>A candy changes places with its neighbour: one passes in front, larger, the other behind it, smaller.</summary>
internal sealed class Exchange(Vector2 from, Vector2 to, bool isInFront) : Way
{
    private const float Seconds = 0.16f;

    /// <summary>Seconds after which the candy itself has arrived and has its normal scale again.</summary>
    private const float SettledSeconds = 0.27f;

    private const float Nearer = 0.14f;
    private const float Farther = -0.14f;

    /// <summary>The squash at the end of the swap.</summary>
    private const float Bump = 0.08f;

    public override bool Show(ref CandyPose pose)
    {
        pose.Place = Vector2.Lerp(from, to, Eased(0, Seconds, Ease.OutQuad));
        pose.IsInFront = isInFront;
        float arch = MathF.Sin(MathF.PI * Part(0, Seconds));
        float bump = Bump * MathF.Sin(MathF.PI * Part(Seconds * 0.8f, SettledSeconds - Seconds * 0.8f));
        var along = Vector2.Abs(Vector2.Normalize(to - from));
        pose.Scale = Vector2.One * (1 + (isInFront ? Nearer : Farther) * arch) * (Vector2.One + (new Vector2(along.Y, along.X) - along) * bump);
        return Time < SettledSeconds;
    }
}
