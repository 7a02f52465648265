using Tundrelle.Engine.Sounds;

namespace Tundrelle.Game.Screens.Hud.Ending;

/// <summary>Lets the letters of a single line hop one after another, again and again.</summary>
public sealed class LetterWave : LetterDance
{
    private const float HopSeconds = 0.36f;
    private const float Height = 0.3f;
    private const float Stretch = 0.14f;

    /// <summary>Each wave sounds softer than the one before, and the third not at all: its text fades by then.</summary>
    private static readonly float[] s_waveVolumes = [0.6f, 0.35f];

    /// <summary>Seconds from one wave to the next.</summary>
    public float Every { get; set; } = 1.2f;

    /// <summary>Sounds as a letter hops, a step of the scale higher for each.</summary>
    public SoundClip? Note { get; set; }

    protected override LetterPose PoseOf(int letter, float time)
    {
        float part = time < 0 ? 1 : Math.Min(1, time % Every / HopSeconds);
        return new LetterPose(Height * 4 * part * (1 - part), Stretch * MathF.Sin(MathF.Tau * part) * (1 - part));
    }

    protected override void Pass(int letter, float last, float time)
    {
        if (time < 0)
            return;
        int wave = (int)(time / Every);
        if ((last < 0 || wave > (int)(last / Every)) && wave < s_waveVolumes.Length)
            Object.GetOrAdd<SoundSource>().PlayOnce(Note?.Climb(letter), s_waveVolumes[wave]);
    }
}
