namespace Tundrelle.Content.Sounds;

/// <summary>Reads one line of an instrument or a sound: what sounds, its notes, and options with a value each.</summary>
internal static class PartReader
{
    private static readonly Dictionary<string, Func<Part, string, Part>> s_partOptions = new()
    {
        ["at"] = (part, value) => part with { At = Value.Time(value) },
        ["each"] = (part, value) => part with { Each = Value.Time(value) },
        ["gain"] = (part, value) => part with { Decibels = Value.Number(value) },
        ["pan"] = (part, value) => part with { Pan = Glide.Parse(value) },
        ["times"] = (part, value) => part with { Times = Value.Positive(value) },
        ["stretch"] = (part, value) => part with { Stretch = Value.Positive(value) },
        ["count"] = (part, value) => part with { Count = Value.Count(value) },
        ["over"] = (part, value) => part with { Over = Value.Time(value) },
        ["spread"] = (part, value) => part with { Spread = Value.Positive(value) },
        ["bend"] = (part, value) => part with { Move = MoveOf(part) with { Bend = Glide.Parse(value) } },
        ["scoop"] = (part, value) => part with { Move = MoveOf(part) with { Scoop = Value.Number(value) } },
        ["vibrato"] = (part, value) => part with { Move = MoveOf(part) with { Vibrato = Glide.Parse(value) } },
        ["rate"] = (part, value) => part with { Move = MoveOf(part) with { VibratoRate = Value.Number(value) } },
        ["waver"] = (part, value) => part with { Move = MoveOf(part) with { Waver = Value.Number(value) } },
    };

    private static readonly Dictionary<string, Func<Tone, string, Tone>> s_toneOptions = new()
    {
        ["hz"] = (tone, value) => tone with { Hertz = Glide.Hertz(value) },
        ["attack"] = (tone, value) => tone with { Attack = Value.Time(value) },
        ["hold"] = (tone, value) => value == "note" ? tone with { HoldsNote = true } : tone with { Hold = Value.Time(value) },
        ["decay"] = (tone, value) => tone with { Decay = Value.Time(value) },
        ["low"] = (tone, value) => tone with { LowPass = Glide.Hertz(value) },
        ["high"] = (tone, value) => tone with { HighPass = Glide.Hertz(value) },
        ["band"] = (tone, value) => value == "note" ? tone with { BandFollowsNote = true } : tone with { BandPass = Glide.Hertz(value) },
        ["sharp"] = (tone, value) => tone with { Sharpness = Value.Positive(value) },
        ["ratio"] = (tone, value) => tone with { Ratio = Value.Positive(value) },
        ["index"] = (tone, value) => tone with { Index = Glide.Parse(value) },
    };

    /// <param name="words">The line.</param>
    /// <param name="instruments">Those that the line may use.</param>
    public static Part Read(ReadOnlySpan<string> words, IReadOnlyDictionary<string, Instrument> instruments)
    {
        var part = new Part();
        if (instruments.TryGetValue(words[0], out var instrument))
            part = part with { Instrument = instrument };
        else if (Enum.TryParse<ToneSource>(words[0], ignoreCase: true, out var source))
            part = part with { Tone = new Tone { Source = source } };
        else
            throw new FormatException($"'{words[0]}' is neither an instrument nor a tone");

        var notes = NotesIn(words[1..]);
        part = part with { Notes = notes };
        for (var options = words[(1 + notes.Count)..]; options.Length > 0; options = options[2..])
        {
            if (options.Length < 2)
                throw new FormatException($"'{options[0]}' has no value");
            part = WithOption(part, options[0], options[1]);
        }
        return part;
    }

    private static Part WithOption(Part part, string name, string value)
    {
        if (s_partOptions.TryGetValue(name, out var set))
            return set(part, value);
        if (part.Tone is { } tone && s_toneOptions.TryGetValue(name, out var setTone))
            return part with { Tone = setTone(tone, value) };
        throw new FormatException(s_toneOptions.ContainsKey(name)
            ? $"'{name}' belongs to the tones of an instrument, not where it is played"
            : $"there is no option '{name}'");
    }

    private static PitchMove MoveOf(Part part) => part.Move ?? new PitchMove();

    private static List<int[]> NotesIn(ReadOnlySpan<string> words)
    {
        var notes = new List<int[]>();
        foreach (string word in words)
        {
            if (!TryReadChord(word, out int[]? chord))
                break;
            notes.Add(chord);
        }
        return notes;
    }

    /// <summary>Reads "C5", "C4+E4+G4" or "." for a rest.</summary>
    public static bool TryReadChord(string word, out int[] chord)
    {
        chord = [];
        if (word == ".")
            return true;
        string[] names = word.Split('+');
        chord = new int[names.Length];
        for (int i = 0; i < names.Length; i++)
        {
            if (!Pitch.TryParse(names[i], out chord[i]))
                return false;
        }
        return true;
    }
}
