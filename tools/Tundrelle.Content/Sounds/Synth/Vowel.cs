namespace Tundrelle.Content.Sounds.Synth;

/// <summary>The three formants of a sung vowel.</summary>
internal readonly record struct Vowel(float First, float Second, float Third)
{
    private static readonly Dictionary<char, Vowel> s_all = new()
    {
        ['a'] = new(850, 1250, 2900),
        ['e'] = new(560, 2200, 3000),
        ['i'] = new(340, 2750, 3300),
        ['o'] = new(520, 900, 2800),
        ['u'] = new(370, 780, 2700),
        ['m'] = new(260, 1050, 2400),
    };

    public static string Check(string vowels) => vowels.Length > 0 && vowels.All(s_all.ContainsKey)
        ? vowels
        : throw new FormatException($"'{vowels}': a voice says {string.Join(", ", s_all.Keys)}");

    /// <summary>The formants at a fraction of the way through a sequence of vowels.</summary>
    public static Vowel At(string vowels, float part)
    {
        float place = part * (vowels.Length - 1);
        var from = s_all[vowels[(int)place]];
        var to = s_all[vowels[Math.Min((int)place + 1, vowels.Length - 1)]];
        float rest = place - (int)place;
        return new Vowel(
            float.Lerp(from.First, to.First, rest),
            float.Lerp(from.Second, to.Second, rest),
            float.Lerp(from.Third, to.Third, rest));
    }
}
