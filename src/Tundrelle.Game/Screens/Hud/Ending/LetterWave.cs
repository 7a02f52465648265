namespace Tundrelle.Game.Screens.Hud.Ending;

/// <summary>Lets the letters of a single line hop one after another, again and again.</summary>
public sealed class LetterWave : LetterDance
{
    private const float HopSeconds = 0.36f;
    private const float Height = 0.3f;
    private const float Stretch = 0.14f;

    /// <summary>Seconds from one wave to the next.</summary>
    public float Every { get; set; } = 1.2f;

    protected override LetterPose PoseOf(int letter, float time)
    {
        float part = time < 0 ? 1 : Math.Min(1, time % Every / HopSeconds);
        return new LetterPose(Height * 4 * part * (1 - part), Stretch * MathF.Sin(MathF.Tau * part) * (1 - part));
    }
}
