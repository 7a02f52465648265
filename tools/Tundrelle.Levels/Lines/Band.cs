namespace Tundrelle.Levels.Lines;

/// <summary>How many of 100 games the simple player should win.</summary>
/// <param name="Aim">The share that tuning aims at.</param>
public sealed record Band(int Least, int Most, int Aim)
{
    public static Band Of(Difficulty difficulty) => difficulty switch
    {
        Difficulty.Easy => new(90, 100, 97),
        Difficulty.EasyMedium => new(60, 95, 86),
        Difficulty.Medium => new(60, 95, 78),
        Difficulty.MediumPlus => new(60, 95, 70),
        _ => new(35, 55, 45),
    };

    /// <summary>By how many points a share of wins lies outside; 0 within.</summary>
    public double Miss(double wins) => Math.Max(0, Math.Max(Least - wins, wins - Most));

    public override string ToString() => $"{Least}-{Most}";
}
