namespace Tundrelle.Game.Level.Documents;

/// <summary>How long a level lasts, what earns its stars and how many colours it plays with.</summary>
public sealed record LevelLimits
{
    internal const int FewestColors = 3;

    public LevelMode Mode { get; init; } = LevelMode.Moves;

    /// <summary>The moves of a level in <see cref="LevelMode.Moves"/>, the seconds of one in <see cref="LevelMode.Time"/>.</summary>
    public int Limit { get; init; } = 25;

    /// <summary>The scores for one, two and three stars; a 0 is replaced by the game's default.</summary>
    public IReadOnlyList<int> Stars { get; init; } = [1000, 2000, 3000];

    /// <summary>Each star asks for more than the one before, as every shipped level's do.</summary>
    public bool DoStarsRise => Stars[0] < Stars[1] && Stars[1] < Stars[2];

    public int Colors { get; init; } = Candy.Colors;

    internal static LevelLimits Read(LevelSource source)
    {
        var mode = source.RequiredText("Mode") == nameof(LevelMode.Moves) ? LevelMode.Moves : LevelMode.Time;
        var stars = source.RequiredNumbers("Star", 0);
        if (stars.Count < 3)
            throw source.Fault("Star", "three scores are needed");
        return new()
        {
            Mode = mode,
            Limit = source.RequiredNumber(LimitName(mode), 1),
            Stars = [.. stars.Take(3)],
            Colors = source.RequiredNumber("NoOfColors", FewestColors, Candy.Colors),
        };
    }

    internal void Write(LevelTarget target)
    {
        target.Number("NoOfColors", Colors);
        target.Text("Mode", Mode.ToString());
        target.Number(LimitName(Mode), Limit);
        target.List("Star", Stars);
    }

    private static string LimitName(LevelMode mode) => mode == LevelMode.Moves ? "NoOfMoves" : "TotalTime";
}
