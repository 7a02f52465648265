namespace Tundrelle.Content.Sounds;

/// <summary>
/// Reads a piece of music: its tracks, its sections bar by bar, and the order in which they are played.
/// A bar is divided evenly among its symbols; a track with fewer bars than its section repeats them.
/// </summary>
internal sealed class ScoreReader(SourceLine head, IReadOnlyDictionary<string, Instrument> instruments) : IBlockReader
{
    private const float Accent = 3;
    private const float Soft = -5;
    private const string Chords = "chords";

    private static readonly Chord s_anyChord = Chord.Parse("C");

    private readonly Dictionary<string, Part> _players = [];

    /// <summary>The lowest notes of the tracks that play by chords.</summary>
    private readonly Dictionary<string, int> _lowest = [];
    private readonly Dictionary<string, Dictionary<string, List<string[]>>> _sections = [];
    private readonly HashSet<string> _written = [];
    private Dictionary<string, List<string[]>>? _section;
    private string[] _order = [];
    private float _tempo = 104;
    private float _swing;
    private int _pulses = Score.BeatsPerBar;
    private bool _once;
    private Room? _room;

    public void Read(SourceLine line)
    {
        string[] words = line.Words;
        switch (words)
        {
            case ["tempo", var tempo]:
                _tempo = Value.Positive(tempo);
                break;
            case ["swing", var swing]:
                _swing = Value.Number(swing);
                break;
            case ["pulses", var pulses]:
                _pulses = Value.Count(pulses);
                break;
            case ["once"]:
                _once = true;
                break;
            case ["room", var gain, var time]:
                _room = new Room(Value.Number(gain), Value.Time(time));
                break;
            case ["track", var name, "from", var note, _, ..]:
                _lowest[name] = Pitch.TryParse(note, out int lowest) ? lowest : throw new FormatException($"'{note}' is no note");
                _players[name] = PartReader.Read(words.AsSpan(4), instruments);
                break;
            case ["track", var name, _, ..]:
                _players[name] = PartReader.Read(words.AsSpan(2), instruments);
                break;
            case ["section", var name]:
                Begin(name, []);
                break;
            case ["section", var name, "like", var other]:
                Begin(name, new(Section(other)));
                break;
            case ["play", .. var order]:
                _order = order;
                break;
            default:
                ReadBars(words);
                break;
        }
    }

    private void Begin(string name, Dictionary<string, List<string[]>> section)
    {
        _sections[name] = _section = section;
        _written.Clear();
    }

    /// <summary>A track's second line in a section goes on where its first one ended.</summary>
    private void ReadBars(string[] words)
    {
        if (_section is null || words[0] != Chords && !_players.ContainsKey(words[0]))
            throw new FormatException($"'{words[0]}' is neither a track nor a setting of music");
        var bars = string.Join(' ', words[1..]).Split('|', StringSplitOptions.RemoveEmptyEntries)
            .Select(bar => bar.Split(' ', StringSplitOptions.RemoveEmptyEntries)).Where(bar => bar.Length > 0).ToList();
        int? lowest = _lowest.TryGetValue(words[0], out int note) ? note : null;
        foreach (string sign in bars.SelectMany(bar => bar))
        {
            if (words[0] == Chords)
                Chord.Parse(sign);
            else if (sign != "-" && !TryReadSign(sign, s_anyChord, lowest, out _, out _))
                throw new FormatException($"'{sign}' is no note");
        }
        _section[words[0]] = _written.Add(words[0]) ? bars : [.. _section[words[0]], .. bars];
    }

    private Dictionary<string, List<string[]>> Section(string name) =>
        _sections.GetValueOrDefault(name) ?? throw new FormatException($"there is no section '{name}'");

    public IEnumerable<Recipe> Finish(string text)
    {
        var notes = _players.Keys.ToDictionary(name => name, _ => new List<ScoreNote>());
        var sections = new List<int>();
        int bar = 0;
        foreach (string name in _order)
        {
            var section = Section(name);
            int length = section.Values.Max(bars => bars.Count);
            var chords = section.GetValueOrDefault(Chords, [["C"]]);
            foreach (var (track, bars) in section)
            {
                if (length % bars.Count != 0)
                    throw new FormatException($"section '{name}': '{track}' has {bars.Count} bars, which don't go into {length}");
                for (int i = 0; track != Chords && i < length; i++)
                    AddBar(notes[track], bars[i % bars.Count], (bar + i) * Score.BeatsPerBar, chords[i % chords.Count], _lowest.GetValueOrDefault(track));
            }
            sections.Add(bar);
            bar += length;
        }
        if (bar == 0)
            throw new FormatException("the music plays nothing");
        var tracks = _players.Select(player => new Track(player.Key, player.Value, notes[player.Key])).ToList();
        var score = new Score(60 / _tempo, bar, sections, _swing, _pulses, tracks);
        yield return new Recipe
        {
            Name = head.Words[1],
            Family = Family.Parse("music"),
            Kind = Kind.Music,
            Source = head,
            Text = text,
            Score = score,
            LoopSeconds = _once ? 0 : score.Seconds,
            Room = _room,
        };
    }

    private static void AddBar(List<ScoreNote> notes, string[] signs, float beat, string[] chords, int lowest)
    {
        float step = (float)Score.BeatsPerBar / signs.Length;
        for (int i = 0; i < signs.Length; i++, beat += step)
        {
            if (signs[i] == "-" && notes.Count > 0)
                notes[^1] = notes[^1] with { Beats = notes[^1].Beats + step };
            else if (TryReadSign(signs[i], Chord.Parse(chords[i * chords.Length / signs.Length]), lowest, out int[]? chord, out float gain))
                notes.Add(new ScoreNote(beat, step, chord, gain));
        }
    }

    /// <summary>Reads a chord or "x", a beat without a pitch; "!" after it is louder, "," softer.</summary>
    /// <param name="harmony">The chord that the other tracks play.</param>
    /// <param name="lowest">From where the track counts its tones; none for one that only plays notes.</param>
    private static bool TryReadSign(string sign, Chord harmony, int? lowest, out int[] chord, out float gain)
    {
        gain = sign[^1] switch { '!' => Accent, ',' => Soft, _ => 0 };
        string name = gain == 0 ? sign : sign[..^1];
        chord = [0];
        return name == "x" || PartReader.TryReadChord(name, out chord) || lowest is { } from && harmony.TryRead(name, from, out chord);
    }
}
