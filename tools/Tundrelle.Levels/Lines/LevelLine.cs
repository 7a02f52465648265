using Tundrelle.Levels.Composing;

namespace Tundrelle.Levels.Lines;

/// <summary>A row of a table of lines: how one level is made, and how hard it proved.</summary>
/// <param name="Filling">The outline and its parts, as in "hourglass/vault+jam+jars"; null for a hand-made level.</param>
public sealed record LevelLine(string Level, string? Filling, Difficulty Difficulty)
{
    public const string Heading = "// level\tlayout/filling\tmirror\tcolours\tsize\tgoals\tlimit\tstars\tdifficulty\twins";

    private const string None = "-";
    private const int MostColors = 7;

    public bool IsMirrored { get; init; }

    public IReadOnlyList<int> Colors { get; init; } = [];

    public int Size { get; init; } = Recipe.UsualSize;

    /// <summary>For the reader only: the goals follow from the filling and the size.</summary>
    public string Goals { get; init; } = None;

    public int Limit { get; init; }

    public IReadOnlyList<int> Stars { get; init; } = [];

    /// <summary>Of 100 games; null for a draft, which was never played.</summary>
    public int? Wins { get; init; }

    /// <summary>Where it was read; null for a new line.</summary>
    public SourceLine? Source { get; private init; }

    public static LevelLine Of(Slot slot, Recipe recipe) => new(slot.Name, recipe.Filling.ToString(), slot.Difficulty)
    {
        IsMirrored = recipe.IsMirrored,
        Colors = recipe.Colors,
        Size = recipe.Size,
        Goals = string.Join('&', LevelComposer.GoalsOf(recipe)),
        Limit = recipe.Limit,
        Stars = recipe.Stars,
    };

    /// <exception cref="SourceException" />
    public static LevelLine Read(SourceLine line)
    {
        if (line.Words is not [var level, var filling, var mirror, var colors, var size, var goals, var limit, var stars, var difficulty, var wins])
            throw line.Fault("a line has ten fields");
        if (!Enum.GetNames<Difficulty>().Contains(difficulty))
            throw line.Fault($"'{difficulty}' is no difficulty");
        return new(level, filling == None ? null : filling, Enum.Parse<Difficulty>(difficulty))
        {
            Source = line,
            IsMirrored = mirror != None,
            Colors = colors == None ? [] : [.. colors.Select(color => line.ToNumber($"{color}", 1, MostColors))],
            Size = line.ToNumber(size, least: 1),
            Goals = goals,
            Limit = line.ToNumber(limit, least: 1),
            Stars = Array.ConvertAll(stars.Split(','), score => line.ToNumber(score)),
            Wins = wins == None ? null : line.ToNumber(wins, 0, 100),
        };
    }

    public override string ToString() => string.Join('\t',
        Level, Filling ?? None, IsMirrored ? "m" : None, Colors.Count > 0 ? string.Concat(Colors) : None, Size, Goals, Limit, string.Join(',', Stars),
        Difficulty, Wins is { } wins ? wins : None);
}
