using Tundrelle.Engine;
using Tundrelle.Game.Board.Cells;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Levels;
using Tundrelle.Levels.Composing;
using Tundrelle.Levels.Layouts;
using Tundrelle.Levels.Lines;
using Tundrelle.Play.Games;

namespace Tundrelle.Play.Tuning;

/// <summary>A new line, and what is not as it should be about it.</summary>
internal sealed record Tuned(LevelLine Line, IReadOnlyList<string> Remarks);

/// <summary>Makes the line of one level. The same sources and seed give the same line, whatever was tuned before in the run.</summary>
internal sealed class Tuner(LevelSources sources, LevelSet set, int seed, int jobs, int games = Tuner.Games)
{
    private const int Games = 100;
    private const int MostCandidates = 8;
    private const int MostConfirmations = 3;
    private const int DraftSeconds = 120;

    /// <summary>About what one more move adds to the win rate.</summary>
    private const int PointsPerStep = 5;

    /// <summary>Levels aim at lengths in this part of the range of limits, so that those of one filling differ.</summary>
    private const double Shortest = .1;
    private const double Longest = .6;

    private readonly Picker _picker = new(sources, set);
    private readonly Prober _prober = new(games * 3 / 5, jobs);

    /// <summary>The fillings on which a game ran into an error; they were passed over.</summary>
    public Dictionary<Filling, string> Failed { get; } = [];

    /// <summary>A line by the rules of the sequence alone, without a game. A hand-made level gets one too, which serves if its file goes.</summary>
    public Tuned Draft(Slot slot, IReadOnlySet<Slot> pending)
    {
        var chance = ChanceOf(slot);
        var best = _picker.Rank(slot, pending, chance).FirstOrDefault() ?? throw NoFilling(slot);
        var recipe = Dress(best.Filling, best.Filling.UsualColors, chance);
        return new(LevelLine.Of(slot, best.Filling.IsTimed ? recipe with { Limit = DraftSeconds } : recipe), best.Broken);
    }

    /// <summary>Plays candidates until one meets the level's demand; else takes the one that comes nearest.</summary>
    public Tuned Tune(Slot slot, IReadOnlySet<Slot> pending)
    {
        if (sources.HandMade(set, slot) is { } file)
            return Measure(slot, LevelChoice.OfFile(file) with { Number = slot.Number });
        var chance = ChanceOf(slot);
        (Tuned? Tuned, double Cost) best = (null, double.MaxValue);
        foreach (var (index, candidate) in _picker.Rank(slot, pending, chance).Index())
        {
            if (candidate.Penalty >= best.Cost || index >= MostCandidates && best.Tuned is not null)
                break;
            var demand = Demand.Of(set, slot, candidate.Filling.IsTimed);
            var fit = _prober.Find(candidate.Filling, demand, Shortest + (Longest - Shortest) * chance.Fraction());
            var recipe = Dress(candidate.Filling, fit.Colors, chance) with { Size = fit.Size, Limit = fit.Limit };
            if (HasFailed(candidate.Filling, fit.Games) || candidate.Penalty + fit.Flaw >= best.Cost)
                continue;
            if (Confirm(slot, recipe, demand) is var (line, flaw) && candidate.Penalty + flaw < best.Cost)
                best = (new(line, flaw > 0 ? [.. candidate.Broken, Shortfall(demand, line)] : candidate.Broken), candidate.Penalty + flaw);
        }
        return best.Tuned ?? throw NoFilling(slot);
    }

    private static Recipe Dress(Filling filling, int colors, Chance chance)
    {
        int[] palette = [.. Enumerable.Range(1, Candy.Colors)];
        chance.Shuffle(palette);
        return new(filling, palette[..colors]) { IsMirrored = chance.Coin() };
    }

    private static string Shortfall(Demand demand, LevelLine line)
        => demand.Band.Miss(line.Wins!.Value) > 0 ? $"outside {demand.Band}" : "leaves too many moves, or too few when it loses two";

    private static UsageException NoFilling(Slot slot) => new($"No layout has a filling for level {slot.Name} that can be won.");

    private Chance ChanceOf(Slot slot) => new(slot.Name.Aggregate((ulong)seed, static (hash, sign) => hash * 131 + sign));

    private Series Play(LevelChoice level) => new(GameResult.PlayMany(level, games, 2 * Prober.FirstSeed, jobs));

    private bool HasFailed(Filling filling, Series series)
    {
        if (series.Problem is { } problem)
            Failed.TryAdd(filling, problem);
        return series.Problem is not null;
    }

    /// <summary>Plays the level as it will ship, corrects its limit if need be, and sets its stars. Null when it is never won.</summary>
    private (LevelLine Line, double Flaw)? Confirm(Slot slot, Recipe recipe, Demand demand)
    {
        (LevelLine Line, double Flaw)? best = null;
        var tried = new HashSet<int>();
        while (best is not { Flaw: 0 } && tried.Count < MostConfirmations && tried.Add(recipe.Limit))
        {
            var series = Play(LevelChoice.OfRecipe(recipe) with { Number = slot.Number });
            if (HasFailed(recipe.Filling, series))
                return null;
            double flaw = demand.Flaw(series, recipe.Limit), wins = series.Wins();
            if (series.SuitableStars() is { } stars && !(best?.Flaw <= flaw))
                best = (LevelLine.Of(slot, recipe with { Stars = stars }) with { Wins = (int)Math.Round(wins) }, flaw);
            int raised = recipe.Limit + demand.Step * (int)Math.Ceiling(Math.Max(1, Math.Min(demand.Band.Aim, demand.Band.Least + 10) - wins) / PointsPerStep);
            int lowered = demand.BestLimit(series, recipe.Limit);
            recipe = recipe with { Limit = lowered < recipe.Limit ? lowered : Math.Min(raised, demand.MostLimit) };
        }
        return best;
    }

    /// <summary>A hand-made level stays as it is: its line only records how hard it is.</summary>
    private Tuned Measure(Slot slot, LevelChoice level)
    {
        var (series, limits) = (Play(level), level.Document.Limits);
        var demand = Demand.Of(set, slot, limits.Mode == LevelMode.Time);
        var line = new LevelLine(slot.Name, null, slot.Difficulty) { Limit = limits.Limit, Stars = limits.Stars, Wins = (int)Math.Round(series.Wins()) };
        if (series.Problem is { } problem)
            return new(line, [problem]);
        if (demand.Flaw(series, limits.Limit) == 0)
            return new(line, []);
        var generous = level with { Document = level.Document with { Limits = limits with { Limit = demand.MostLimit } } };
        return new(line, [Shortfall(demand, line), $"a limit of {demand.BestLimit(Play(generous), demand.MostLimit)} comes nearest"]);
    }
}
