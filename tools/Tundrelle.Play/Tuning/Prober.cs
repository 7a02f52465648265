using Tundrelle.Levels.Composing;
using Tundrelle.Levels.Layouts;
using Tundrelle.Play.Games;

namespace Tundrelle.Play.Tuning;

/// <summary>A number of colours, a size and a limit for a filling, and how far they are from what was demanded.</summary>
internal sealed record Fit(int Colors, int Size, int Limit, double Flaw, Series Games);

/// <summary>
/// Finds the setting at which a filling meets a demand. It does not search for the limit: games with the highest limit tell on which move
/// each was won, and so the win rate of every lower one.
/// </summary>
internal sealed class Prober(int games, int jobs)
{
    /// <summary>Far from the seeds that judge uses unless it is told otherwise.</summary>
    public const int FirstSeed = 1_000_000;

    private const int MostProbes = 6;

    /// <summary>Points off the aim and moves off the wanted limit, taken together.</summary>
    private const int NearEnough = 5;

    private static readonly int[] s_sizes = [50, 65, 80, 100, 125, 160, 200];

    /// <summary>A probe does not depend on the level that asks for it, so many levels share it.</summary>
    private readonly Dictionary<(Filling, int Colors, int Size), Series> _probes = [];

    /// <summary>The best setting on the way from the filling's usual size and colours.</summary>
    /// <param name="length">Where in the range of limits the level would best lie, from 0 to 1.</param>
    public Fit Find(Filling filling, Demand demand, double length)
    {
        int wanted = demand.LeastLimit + (int)(length * (demand.MostLimit - demand.LeastLimit));
        var fits = new List<Fit>();
        (int Colors, int Size)? next = (filling.UsualColors, Recipe.UsualSize);
        while (next is var (colors, size) && fits.Count < MostProbes && !fits.Exists(fit => (fit.Colors, fit.Size) == next))
        {
            var probe = Probe(filling, colors, size, demand.MostLimit);
            int limit = demand.BestLimit(probe, demand.MostLimit);
            var fit = new Fit(colors, size, limit, demand.Flaw(probe, limit), probe);
            if (probe.Problem is not null || Cost(fit) <= NearEnough)
                return fit;
            fits.Add(fit);
            // Too many moves left mean that the games vary too much, which an easier setting mends too.
            bool isTooEasy = probe.Wins(demand.LeastLimit) > demand.Band.Aim || fit.Flaw == 0 && limit < wanted;
            next = Shift(filling, fit, isTooEasy ? 1 : -1);
        }
        return fits.MinBy(fit => (fit.Flaw, Cost(fit)))!;

        double Cost(Fit fit) => demand.Cost(fit.Games, fit.Limit) + Math.Abs(fit.Limit - wanted) / demand.Step;
    }

    /// <summary>One step harder or easier: by the size while that can change, then by the colours.</summary>
    private static (int Colors, int Size)? Shift(Filling filling, Fit fit, int harder)
    {
        if (filling.HasSize && s_sizes.ElementAtOrDefault(Array.IndexOf(s_sizes, fit.Size) + harder) is > 0 and var size)
            return (fit.Colors, size);
        int colors = fit.Colors + harder;
        return colors >= filling.FewestColors && colors <= filling.MostColors ? (colors, Recipe.UsualSize) : null;
    }

    private Series Probe(Filling filling, int colors, int size, int limit)
    {
        if (!_probes.TryGetValue((filling, colors, size), out var probe))
        {
            var level = LevelChoice.OfRecipe(Recipe.Plain(filling, colors) with { Size = size, Limit = limit });
            _probes[(filling, colors, size)] = probe = new Series(GameResult.PlayMany(level, games, FirstSeed, jobs, toResult: false));
        }
        return probe;
    }
}
