namespace Tundrelle.Game.Screens.Hud.Ending;

/// <summary>Lets the letters of a single line slip one after another; then they dangle there.</summary>
public sealed class LetterSag : LetterDance
{
    private const float Depth = 0.13f;
    private const float Degrees = 9;
    private const float Calming = 4.5f;
    private const float SwingSeconds = 0.55f;

    private const float DangleSeconds = 2.2f;
    private const float DangleDegrees = 2.5f;
    private const float DangleDepth = 0.025f;

    protected override LetterPose PoseOf(int letter, float time)
    {
        if (time < 0)
            return default;
        float slipped = 1 - MathF.Exp(-Calming * time) * MathF.Cos(MathF.Tau * time / SwingSeconds);
        float dangling = MathF.Sin(MathF.Tau * time / DangleSeconds);
        // Neighbours slip to different depths and lean to different sides.
        float way = letter % 2 == 0 ? 1 : -1;
        float share = 0.7f + 0.3f * (letter % 3);
        return new LetterPose(
            -Depth * share * slipped - DangleDepth * dangling * Math.Min(1, time),
            -0.08f * slipped * MathF.Exp(-Calming * time),
            way * (Degrees * share * slipped + DangleDegrees * dangling));
    }
}
