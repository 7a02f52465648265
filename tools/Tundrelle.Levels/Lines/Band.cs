namespace Tundrelle.Levels.Lines;

/// <summary>How many of 100 games the simple player should win.</summary>
/// <param name="Aim">The share that tuning aims at.</param>
public sealed record Band(int Least, int Most, int Aim)
{
    /// <summary>Between these levels of the map the aims fall evenly.</summary>
    private const int FirstLevel = 101;
    private const int LastLevel = 5000;

    /// <summary>A level of the map may be this far from its aim, in points, and a hard one this far, so that it stands out.</summary>
    private const int Leeway = 12;
    private const int LeewayOfHard = 7;

    /// <summary>No hard level is lost more often than won, and no other is won less often than hard ones should be.</summary>
    private const int LeastWins = 60;
    private const int LeastWinsOfHard = 50;
    private const int MostWins = 97;

    /// <summary>The band of any level that is not on the map.</summary>
    public static Band Of(Difficulty difficulty) => difficulty switch
    {
        Difficulty.Easy => new(90, 100, 97),
        Difficulty.EasyMedium => new(60, 95, 86),
        Difficulty.Medium => new(60, 95, 78),
        Difficulty.MediumPlus => new(60, 95, 70),
        _ => new(35, 55, 45),
    };

    /// <param name="level">The name of the level. A mere number is a level of the map: the farther along, the fewer games are won.</param>
    public static Band Of(Difficulty difficulty, string level)
    {
        if (difficulty == Difficulty.Easy || !int.TryParse(level, out int number))
            return Of(difficulty);
        var (first, last) = difficulty switch
        {
            Difficulty.EasyMedium => (90, 84),
            Difficulty.Medium => (80, 69),
            Difficulty.MediumPlus => (72, 63),
            _ => (60, 55),
        };
        int aim = first + (last - first) * (Math.Clamp(number, FirstLevel, LastLevel) - FirstLevel) / (LastLevel - FirstLevel);
        var (leeway, least) = difficulty == Difficulty.Hard ? (LeewayOfHard, LeastWinsOfHard) : (Leeway, LeastWins);
        return new(Math.Max(least, aim - leeway), Math.Min(MostWins, aim + leeway), aim);
    }

    /// <summary>By how many points a share of wins lies outside; 0 within.</summary>
    public double Miss(double wins) => Math.Max(0, Math.Max(Least - wins, wins - Most));

    public override string ToString() => $"{Least}-{Most}";
}
