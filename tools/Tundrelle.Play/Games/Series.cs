namespace Tundrelle.Play.Games;

/// <summary>What a number of games on one level tell about it.</summary>
internal sealed class Series(IReadOnlyList<GameResult> games)
{
    private const int StarStep = 1000;

    private readonly int[] _needs = [.. games.Select(static game => game.Needed).OfType<int>().Order()];

    /// <summary>The first error or hang; null when there was none.</summary>
    public string? Problem => games.FirstOrDefault(static game => game.Problem is not null) is { } broken ? $"seed {broken.Seed}: {broken.Problem}" : null;

    /// <summary>The percentage of games that are won with a limit no higher than the one they were played with.</summary>
    public double Wins(int limit = int.MaxValue) => _needs.Count(need => need <= limit) * 100.0 / games.Count;

    /// <summary>The median of what the wins leave of that limit.</summary>
    public int Left(int limit) => Array.FindAll(_needs, need => need <= limit) is { Length: > 0 } won ? limit - won[won.Length / 2] : 0;

    public int WithStars(int stars) => games.Count(game => game.Stars == stars);

    /// <summary>
    /// Star scores at which three in four wins have the first star before the closing sequence, as many earn the second, and three in
    /// eight the third. Against the clock nine in ten earn the second and three in four the third: time that is left earns no points, so the
    /// fastest wins score least. On the bar the second stays a tenth away from the third. Null without a win.
    /// </summary>
    public int[]? SuitableStars()
    {
        var won = games.Where(static game => game.Stars > 0).ToList();
        if (won.Count == 0)
            return null;
        int[] scores = [.. won.Select(static game => game.Score).Order()];
        var (forTwo, forThree) = won[0].IsTimed ? (.1, .25) : (.25, .625);
        int three = Math.Max(3 * StarStep, Round(scores[(int)(won.Count * forThree)]));
        int two = Math.Clamp(Round(scores[(int)(won.Count * forTwo)]), 2 * StarStep, Round(three * 9 / 10));
        int one = Math.Clamp(Round(won.Select(static game => game.ScoreInPlay).Order().ElementAt(won.Count / 4)), StarStep, Round(two / 2));
        return [one, two, three];

        static int Round(int score) => score / StarStep * StarStep;
    }
}
