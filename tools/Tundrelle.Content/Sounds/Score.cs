namespace Tundrelle.Content.Sounds;

/// <summary>A piece of music, written out from its first bar to its last.</summary>
/// <param name="Sections">The first bar of each section that is played, counted from 0.</param>
/// <param name="Swing">How late the second half of a beat comes, in beats.</param>
/// <param name="Pulses">The beats that are felt in a bar; another piece may take over on any of them.</param>
internal sealed record Score(float SecondsPerBeat, int Bars, IReadOnlyList<int> Sections, float Swing, int Pulses, IReadOnlyList<Track> Tracks)
{
    public const int BeatsPerBar = 4;

    public float Seconds => SecondsAtBar(Bars);

    public float PulseSeconds => SecondsAtBar(1) / Pulses;

    public float SecondsAtBar(int bar) => bar * BeatsPerBar * SecondsPerBeat;

    /// <summary>Converts a position in beats to seconds, with swing.</summary>
    public float SecondsAt(float beat)
    {
        float whole = MathF.Floor(beat);
        float part = beat - whole;
        float swung = part < 0.5f ? part * (1 + 2 * Swing) : 1 - (1 - part) * (1 - 2 * Swing);
        return (whole + swung) * SecondsPerBeat;
    }
}

/// <summary>One track: its instrument line and its notes.</summary>
internal sealed record Track(string Name, Part Player, IReadOnlyList<ScoreNote> Notes);

/// <param name="Beat">Counted from the beginning of the piece.</param>
/// <param name="Beats">How long it lasts.</param>
internal sealed record ScoreNote(float Beat, float Beats, int[] Chord, float Decibels);
