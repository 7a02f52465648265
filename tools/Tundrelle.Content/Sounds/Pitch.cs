namespace Tundrelle.Content.Sounds;

/// <summary>Notes as numbers of semitones (C4 is 60), and the scale of the game.</summary>
internal static class Pitch
{
    private const int HalfTones = 12;
    private const float HertzOfA4 = 440;
    private const int A4 = 69;

    private static readonly int[] s_names = [9, 11, 0, 2, 4, 5, 7];
    private static readonly int[] s_scale = [0, 2, 4, 7, 9];

    /// <summary>Reads "C5", "F#3" or "Bb2".</summary>
    public static bool TryParse(string text, out int note)
    {
        note = 0;
        if (text.Length is < 2 or > 3 || text[0] is < 'A' or > 'G' || !char.IsAsciiDigit(text[^1]))
            return false;
        int sign = text.Length == 2 ? 0 : text[1] switch { '#' => 1, 'b' => -1, _ => HalfTones };
        note = (text[^1] - '0' + 1) * HalfTones + s_names[text[0] - 'A'] + sign;
        return sign != HalfTones;
    }

    public static float Hertz(float note) => HertzOfA4 * MathF.Pow(2, (note - A4) / HalfTones);

    /// <summary>Effects use C D E G A alone, so that any two of them sound right together.</summary>
    public static bool IsInScale(int note) => s_scale.Contains(note % HalfTones);

    /// <summary>The note that many steps up the scale.</summary>
    public static int Climb(int note, int steps)
    {
        int place = note / HalfTones * s_scale.Length + Array.IndexOf(s_scale, note % HalfTones) + steps;
        return place / s_scale.Length * HalfTones + s_scale[place % s_scale.Length];
    }
}
