using System.Text.RegularExpressions;

namespace Tundrelle.Content.Sounds;

/// <summary>
/// Reads a sound. "NAME+10" makes it and ten more, each a step higher on the scale; "NAME1..6" makes six
/// numbered ones that climb in the same way.
/// </summary>
internal sealed partial class RecipeReader : IBlockReader
{
    private readonly IReadOnlyDictionary<string, Instrument> _instruments;
    private readonly List<List<Part>> _takes = [[]];
    private readonly string _names;
    private Recipe _recipe;

    public RecipeReader(SourceLine head, IReadOnlyDictionary<string, Instrument> instruments)
    {
        _instruments = instruments;
        _names = head.Words[1];
        _recipe = new Recipe
        {
            Name = _names,
            Family = Family.Parse(head.Words[2]),
            Kind = Kind.Parse(head.Words[3]),
            Source = head,
            Text = "",
        };
    }

    public void Read(SourceLine line)
    {
        if (line.Words is ["or"])
        {
            _takes.Add([]);
            return;
        }
        if (WithSetting(line.Words) is { } changed)
        {
            _recipe = changed;
            return;
        }
        var part = PartReader.Read(line.Words, _instruments);
        if (part.Notes.SelectMany(chord => chord).Any(note => !Pitch.IsInScale(note)))
            throw new FormatException("the notes of effects are C D E G A");
        _takes[^1].Add(part);
    }

    private Recipe? WithSetting(string[] words) => words switch
    {
        ["variants", var count] => _recipe with { Variants = Value.Count(count) },
        ["level", var level] => _recipe with { Level = Level(level) },
        ["loop", var time] => _recipe with { LoopSeconds = Value.Time(time) },
        ["echo", var time, var gain, var count] => _recipe with { Echo = new Echo(Value.Time(time), Value.Number(gain), Value.Count(count)) },
        ["room", var gain, var time] => _recipe with { Room = new Room(Value.Number(gain), Value.Time(time)) },
        _ => null,
    };

    private static float Level(string text)
    {
        float level = Value.Number(text);
        return MathF.Abs(level) <= Family.Freedom
            ? level
            : throw new FormatException($"a sound stands out from its family by {Family.Freedom} dB at most");
    }

    public IEnumerable<Recipe> Finish(string text)
    {
        if (_takes.Any(static take => take.Count == 0))
            throw new FormatException("the sound plays nothing");
        var recipe = _recipe with { Takes = _takes, Variants = Math.Max(_recipe.Variants, _takes.Count), Text = text };
        if (Higher().Match(_names) is { Success: true } higher)
        {
            string name = higher.Groups[1].Value;
            int steps = int.Parse(higher.Groups[2].Value);
            return Enumerable.Range(0, steps + 1).Select(step => recipe with { Name = step == 0 ? name : $"{name}+{step}", Climb = step });
        }
        if (Numbered().Match(_names) is { Success: true } numbered)
        {
            string name = numbered.Groups[1].Value;
            var (first, last) = (int.Parse(numbered.Groups[2].Value), int.Parse(numbered.Groups[3].Value));
            return Enumerable.Range(0, last - first + 1).Select(step => recipe with { Name = $"{name}{first + step}", Climb = step });
        }
        return [recipe];
    }

    [GeneratedRegex(@"^(.+)\+(\d{1,2})$")]
    private static partial Regex Higher();

    [GeneratedRegex(@"^(.*?)(\d{1,2})\.\.(\d{1,2})$")]
    private static partial Regex Numbered();
}
