using Tundrelle.Engine;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Levels;
using Tundrelle.Levels.Composing;
using Tundrelle.Levels.Layouts;
using Tundrelle.Levels.Lines;
using Tundrelle.Levels.Parts;
using Tundrelle.Play.Checks.Levels;
using Tundrelle.Play.Games;
using Tundrelle.Play.Judging;

namespace Tundrelle.Play.Making;

/// <summary>A level that was chosen, and what its games showed.</summary>
internal sealed record Made(LevelLine Line, Interest Interest, double Flaw);

/// <summary>
/// Plays many boards for a level and takes the best. Most of them are played only a few times: each round keeps those that
/// promise most and plays them more often.
/// </summary>
internal sealed class Chooser(LevelSources sources, LevelSet set, Stock stock, Effort effort)
{
    private const int FirstSeed = 5_000_000;

    /// <summary>The chosen boards are played on other seeds than those that chose them.</summary>
    public const int LastSeed = 2 * FirstSeed;

    private const int SizeStep = 5;
    private const int LeastSize = 40;
    private const int MostSize = 220;

    /// <summary>With more health, a match would hardly show on a boss.</summary>
    private const int MostSizeOfBoss = 130;

    /// <summary>While fewer boards than the last round needs are this good, more are tried.</summary>
    private const double GoodWorth = 76;
    private const int MostBatches = 2;

    /// <summary>After so many searches in a row without a board there is hardly one to be found.</summary>
    private const int MostMisses = 3;

    private const double MostConfetti = 45;
    private const double MostRandomWins = 18;

    /// <summary>With more, a level is taken only when no other board is better.</summary>
    private const double TooManyRandomWins = 25;

    /// <summary>Some players do the one thing that a surprise asks for at once.</summary>
    private const int MostLeftOfSurprise = 9;

    private const double MostIdle = 45;
    private const double LeastMixed = 22;

    /// <summary>More moves than this may not be the only one or one of two: then there is nothing to look for.</summary>
    private const double MostForced = 15;

    /// <summary>A board must not stay half empty, in percent of its moves.</summary>
    private const double MostHoles = 8;

    /// <summary>One of several rooms must not be without a move, in percent of the moves.</summary>
    private const double MostIdleRooms = 20;

    /// <summary>A level below this interest is taken only when no other board is better.</summary>
    private const int DullScore = 60;

    /// <summary>At most one game in so many may be stuck after the first moves.</summary>
    private const int StuckEvery = 16;

    /// <summary>More of the first six moves may not leave a boss as he was, on average.</summary>
    private const double MostVain = 1.2;

    /// <summary>A board is worth less when more moves than this, on average, are made for the last one or two walls or cells of jelly.</summary>
    private const double MostLast = 3;
    private const int PointsPerLastMove = 5;

    private const int MostCorrections = 3;

    /// <summary>A hard level is played so many times as often as another one, because its wins must come near to a half and not fall below.</summary>
    private const int HardGames = 4;

    /// <summary>One in so many of the last games tells whether the limit is far from right, in points of the win rate. Then the others wait for a better one.</summary>
    private const int FirstLook = 3;
    private const int FarFromAim = 12;

    /// <summary>About how many more games of 100 are won with a limit that is one step higher.</summary>
    private const int WinsPerStep = 6;

    /// <summary>Percentages of its size at which a board is tried when it is tuned.</summary>
    private static readonly int[] s_tunings = [100, 125, 80, 150, 65];

    private const int WheelStep = 3;

    /// <summary>Once round the wheel, it begins elsewhere: a level seldom has the palette of one that looks like it.</summary>
    private const int WheelShift = 2;

    /// <summary>Red, pink, purple, blue, green, yellow, orange.</summary>
    private static readonly int[] s_wheel = [6, 7, 3, 1, 5, 4, 2];

    private readonly Deviser _deviser = new(sources, stock);

    /// <param name="outlines">Those that the level may have.</param>
    public Made? Choose(Plan plan, IReadOnlyList<Outline> outlines, Chance chance, Neighbourhood neighbours)
    {
        var entries = new List<Entry>();
        int misses = 0;
        for (int i = 0; i < MostBatches * effort.Candidates && misses < MostMisses; i++)
        {
            var filling = _deviser.Devise(plan, outlines, chance, neighbours);
            misses = filling is null ? misses + 1 : 0;
            if (filling is not null && Enter(plan, filling, chance) is { } entry)
                entries.Add(entry);
            // The later it is, the fewer good boards are enough.
            if (entries.Count(static entry => entry.Worth >= GoodWorth) >= (i < effort.Candidates ? effort.Rounds[0].Keep : effort.Rounds[^1].Keep))
                break;
        }
        foreach (var (keep, games) in effort.Rounds)
        {
            entries = [.. entries.OrderByDescending(static entry => entry.Worth).Take(keep)];
            entries = [.. entries.Select(entry => Play(entry, games)).OfType<Entry>()];
        }
        Made? best = null;
        foreach (var entry in entries.OrderByDescending(static entry => entry.Worth))
        {
            if (Confirm(entry) is { } made && !(best?.Flaw <= made.Flaw))
                best = made;
            if (best?.Flaw == 0)
                break;
        }
        return best;
    }

    /// <summary>Keeps a board and sets its size, limit and stars again.</summary>
    public Made? Tune(Plan plan, Recipe recipe)
    {
        var demand = DemandOf(plan, recipe.Filling);
        Made? best = null;
        foreach (int size in (recipe.Filling.HasSize ? s_tunings : s_tunings[..1]).Select(tuning => Math.Clamp(recipe.Size * tuning / 100, LeastSize, MostSizeOf(recipe.Filling))).Distinct())
        {
            var entry = Play(new Entry(plan, recipe with { Size = size, Limit = demand.MostLimit }, demand, [], [], null), effort.Rounds[^1].Games);
            if (entry is not null && Confirm(entry) is { } made && !(best?.Flaw <= made.Flaw))
                best = made;
            if (best?.Flaw == 0)
                break;
        }
        return best;
    }

    /// <summary>
    /// A picture is painted with the first two colours of the level and the next two. Related colours in each pair make it read from afar,
    /// and each level begins elsewhere on the wheel than its neighbours.
    /// </summary>
    private static int[] Palette(int number)
        => [.. ((int[])[0, 1, 3, 4, 6, 2, 5]).Select(step => s_wheel[(number * WheelStep + number / s_wheel.Length * WheelShift + step) % s_wheel.Length])];

    private static int MostSizeOf(Filling filling) => filling.Statements.Any(Part.AsksForBoss) ? MostSizeOfBoss : MostSize;

    private Demand DemandOf(Plan plan, Filling filling)
    {
        var demand = Demand.Of(set, plan.Slot, filling.IsTimed);
        return plan.Role == Role.Surprise ? demand with { MostLeft = MostLeftOfSurprise } : demand;
    }

    /// <summary>Finds the size at which the board takes about as many moves as the level should have.</summary>
    private Entry? Enter(Plan plan, Filling filling, Chance chance)
    {
        var demand = DemandOf(plan, filling);
        double length = plan.Role == Role.Surprise ? .25 * chance.Fraction() : .15 + .5 * chance.Fraction();
        int wanted = demand.LeastLimit + (int)(length * (demand.MostLimit - demand.LeastLimit));
        int[] palette = Palette(plan.Slot.Number);
        var recipe = new Recipe(filling, palette[..filling.UsualColors]) { Limit = demand.MostLimit, IsMirrored = plan.Shape != Shape.Any && chance.Fraction() < .5 };
        Entry? best = null;
        for (int probe = 0; probe < 3; probe++)
        {
            if (Play(new Entry(plan, recipe, demand, [], [], null), effort.FirstGames) is not { } entry)
                break;
            // These vary little, so a few games tell them.
            if (entry.Interest is { Idle: > MostIdle } or { Mixed: < LeastMixed } or { Forced: > MostForced })
                return null;
            if (best is null || entry.Worth > best.Worth)
                best = entry;
            double typical = entry.TypicalNeed;
            double factor = Math.Clamp(wanted / typical, .5, 2);
            if (factor is > .75 and < 1.33)
                break;
            int size = Math.Clamp((int)(recipe.Size * factor) / SizeStep * SizeStep, LeastSize, MostSizeOf(filling));
            int colors = recipe.Colors.Count + (factor > 1 ? 1 : -1);
            if (filling.HasSize && size != recipe.Size)
                recipe = recipe with { Size = size };
            else if (colors >= filling.FewestColors && colors <= filling.MostColors)
                recipe = recipe with { Colors = palette[..colors] };
            else
                break;
        }
        return best is { Flaw: < 25 } ? best : null;
    }

    /// <summary>Null when the board must not be used.</summary>
    private static Entry? Play(Entry entry, int games)
    {
        try
        {
            var level = LevelChoice.OfRecipe(entry.Recipe) with { Number = entry.Plan.Slot.Number };
            WatchedGame[] played = [.. entry.Games, .. WatchedGame.PlayMany(level, games, FirstSeed + entry.Games.Count, jobs: 1)];
            int limit = entry.Demand.BestLimit(new([.. played.Select(static game => game.Result)]), entry.Demand.MostLimit);
            bool isPromising = entry.Games.Count > 0;
            WatchedGame[] random = isPromising ? [.. entry.Random, .. WatchedGame.PlayMany(level, games / 2, FirstSeed + entry.Random.Count, jobs: 1, isRandom: true)] : [];
            var interest = Interest.Of(level, limit, played, random);
            bool isSpoilt = interest is { MovesByItself: true } or { Holes: > MostHoles }
                || played.Any(static game => game.Result.Problem is not null)
                || played.Count(static game => game.IsSoonStuck) > 1 + played.Length / StuckEvery
                || played.Average(static game => game.VainMoves) > MostVain
                || IdleRooms(played) > MostIdleRooms;
            return isSpoilt ? null : entry with { Games = played, Random = random, Limit = limit, Interest = interest };
        }
        catch (Exception error) when (error is LevelDocumentException or SourceException)
        {
            return null;
        }
    }

    private static double IdleRooms(IReadOnlyList<WatchedGame> games)
        => 100 * games.SelectMany(static game => game.Moves).Select(static move => move.LeavesRoomIdle ? 1.0 : 0).DefaultIfEmpty().Average();

    /// <summary>Plays the level as it will ship on new seeds, corrects its limit if need be, and sets its stars.</summary>
    private Made? Confirm(Entry entry)
    {
        Made? best = null;
        int limit = entry.Limit;
        double nearest = 0;
        IReadOnlyList<WatchedGame>? random = null;
        int games = entry.Demand.Difficulty == Difficulty.Hard ? HardGames * effort.LastGames : effort.LastGames;
        for (int attempt = 0; attempt < MostCorrections; attempt++)
        {
            var recipe = entry.Recipe with { Limit = limit };
            var level = LevelChoice.OfRecipe(recipe) with { Number = entry.Plan.Slot.Number };
            if (GoalsExist.FaultsOf(level.Document).Any() || DrawnCandiesStay.FaultOf(level) is not null)
                return best;
            var played = WatchedGame.PlayMany(level, games / FirstLook, LastSeed, jobs: 1, toResult: true);
            var series = new Series([.. played.Select(static game => game.Result)]);
            if (attempt < MostCorrections - 1 && Math.Abs(entry.Demand.Band.Aim - series.Wins()) > FarFromAim && Corrected(series) is var better && better != limit)
            {
                limit = better;
                continue;
            }
            played = [.. played, .. WatchedGame.PlayMany(level, games - played.Length, LastSeed + played.Length, jobs: 1, toResult: true)];
            series = new Series([.. played.Select(static game => game.Result)]);
            if (series.SuitableStars() is not { } stars || series.Problem is not null)
                return best;
            random ??= [.. entry.Random, .. WatchedGame.PlayMany(level, effort.LastRandomGames, LastSeed, jobs: 1, isRandom: true)];
            var interest = Interest.Of(level, limit, played, random);
            double flaw = entry.Demand.Flaw(series, limit) + Math.Max(0, DullScore - interest.Score) + Math.Max(0, interest.RandomWins - TooManyRandomWins)
                + Math.Max(0, interest.Forced - MostForced);
            double missing = entry.Demand.Band.Aim - series.Wins();
            if (best is null || (flaw, Math.Abs(missing)).CompareTo((best.Flaw, nearest)) < 0)
            {
                nearest = Math.Abs(missing);
                best = new(LevelLine.Of(entry.Plan.Slot, recipe with { Stars = stars }) with { Wins = (int)Math.Round(series.Wins()) }, interest, flaw);
            }
            int next = Corrected(series);
            if (next == limit || flaw == 0 && entry.Demand.IsSettled(series.Wins()))
                break;
            limit = next;
        }
        return best;

        int Corrected(Series series)
        {
            double missing = entry.Demand.Band.Aim - series.Wins();
            return missing > 0 ? Raise(limit, missing, entry.Demand) : entry.Demand.BestLimit(series, limit);
        }
    }

    /// <summary>The games tell nothing about a higher limit than theirs, so this one is a guess.</summary>
    /// <param name="missing">Wins of 100 that the level lacks.</param>
    private static int Raise(int limit, double missing, Demand demand)
        => Math.Min(limit + Math.Max(1, (int)(missing / WinsPerStep)) * demand.Step, demand.MostLimit);

    /// <summary>A board in the contest for a level, and its games with the highest limit.</summary>
    private sealed record Entry(Plan Plan, Recipe Recipe, Demand Demand, IReadOnlyList<WatchedGame> Games, IReadOnlyList<WatchedGame> Random, Interest? Interest)
    {
        public int Limit { get; init; }

        public double Flaw => Demand.Flaw(Series, Limit);

        public double Worth => Interest is null ? 0 : Interest.Score
            - 2 * Flaw
            - Math.Max(0, Interest.Confetti - MostConfetti)
            - 1.5 * Math.Max(0, Interest.RandomWins - MostRandomWins)
            - PointsPerLastMove * Math.Max(0, Games.Average(static game => game.LastMoves) - MostLast)
            - .5 * Math.Abs(Interest.Filled - Plan.Filled);

        /// <summary>The median of the moves that its games took; a lost one counts as a half more than the limit.</summary>
        public double TypicalNeed => Games.Select(game => game.Result.Needed ?? 1.5 * Demand.MostLimit).Order().ElementAt(Games.Count / 2);

        private Series Series => new([.. Games.Select(static game => game.Result)]);
    }
}

/// <summary>How many boards are tried for a level, and how often they are played.</summary>
internal sealed record Effort(int Candidates, int FirstGames, IReadOnlyList<(int Keep, int Games)> Rounds, int LastGames, int LastRandomGames)
{
    public static Effort Usual { get; } = new(14, 4, [(5, 8), (2, 20)], 100, 30);
}
