namespace Tundrelle.Content.Sounds;

/// <summary>A chord of a piece of music. Accompanying tracks name its tones by their place, so that one pattern fits every chord.</summary>
/// <param name="Bass">The lowest note, from 0 for C to 11 for B.</param>
/// <param name="Tones">From the root upwards, as semitones above a C.</param>
internal sealed record Chord(int Bass, IReadOnlyList<int> Tones)
{
    private const int HalfTones = 12;
    private const int Held = 3;

    private static readonly Dictionary<string, int[]> s_kinds = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["sus"] = [0, 5, 7],
        ["6"] = [0, 4, 7, 9],
        ["7"] = [0, 4, 7, 10],
        ["m7"] = [0, 3, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
    };

    /// <summary>Reads "Am", "G7" or "C/E", a C with an E in the bass.</summary>
    public static Chord Parse(string name)
    {
        string[] parts = name.Split('/');
        int letters = parts[0].Length > 1 && parts[0][1] is '#' or 'b' ? 2 : 1;
        if (parts.Length > 2 || !Pitch.TryParse(parts[0][..letters] + "0", out int root) || !s_kinds.TryGetValue(parts[0][letters..], out int[]? kind)
            || !Pitch.TryParse(parts[^1][..(parts.Length == 1 ? letters : ^0)] + "0", out int bass))
        {
            throw new FormatException($"'{name}' is no chord");
        }
        return new Chord(bass % HalfTones, [.. kind.Select(tone => (root + tone) % HalfTones)]);
    }

    /// <summary>
    /// Reads "1", the chord's first tone from a note upwards, "2", the next one, and so on, "r", its bass, "f", its fifth, "h", the three
    /// lowest tones that belong to the scale of the effects, or several of them with "+" between.
    /// </summary>
    /// <param name="from">The lowest note that the track plays.</param>
    public bool TryRead(string signs, int from, out int[] notes)
    {
        var found = new List<int>();
        foreach (string sign in signs.Split('+'))
        {
            switch (sign)
            {
                case "r":
                    found.Add(Up(from).First(note => note % HalfTones == Bass));
                    break;
                case "f":
                    found.Add(Up(from).First(note => note % HalfTones == Tones[2]));
                    break;
                case "h":
                    found.AddRange(Up(from).Where(note => IsTone(note) && Pitch.IsInScale(note)).Take(Held));
                    break;
                case [>= '1' and <= '9']:
                    found.Add(Up(from).Where(IsTone).ElementAt(sign[0] - '1'));
                    break;
                default:
                    notes = [];
                    return false;
            }
        }
        notes = [.. found];
        return true;
    }

    private bool IsTone(int note) => Tones.Contains(note % HalfTones);

    private static IEnumerable<int> Up(int from) => Enumerable.Range(from, 5 * HalfTones);
}
