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
internal sealed class Chooser(LevelSources sources, Stock stock, Effort effort)
{
    private const int FirstSeed = 5_000_000;

    /// <summary>The chosen boards are played on other seeds than those that chose them.</summary>
    public const int LastSeed = 2 * FirstSeed;

    private const int SizeStep = 5;
    private const int LeastSize = 40;
    private const int MostSize = 220;

    /// <summary>With more health, a match would hardly show on a boss.</summary>
    private const int MostSizeOfBoss = 130;

    /// <summary>How often a board is played at another size or with other colours before its length is taken as it is.</summary>
    private const int Probes = 3;

    /// <summary>A board whose typical game is this much shorter or longer than it should be needs no other size.</summary>
    private const double LeastFactor = .75;
    private const double MostFactor = 1.33;

    /// <summary>A board with a greater flaw after its first games is given up.</summary>
    private const int MostFirstFlaw = 25;

    /// <summary>While fewer boards than the last round needs are worth this much, more are tried.</summary>
    private const double GoodWorth = 76;
    private const int MostBatches = 2;

    /// <summary>After this many searches in a row without a board, there is hardly one to be found.</summary>
    private const int MostMisses = 3;

    /// <summary>A board loses worth for each point above these.</summary>
    private const double MostConfetti = 45;
    private const double MostRandomWins = 18;

    /// <summary>A level that a random player wins more often is taken only when no other board is better.</summary>
    private const double TooManyRandomWins = 25;

    /// <summary>On a surprise more moves may be left, because some players do the one thing that it asks for at once.</summary>
    private const int MostLeftOfSurprise = 9;

    private const double MostIdle = 45;
    private const double LeastMixed = 22;

    /// <summary>The percentage of moves for which the player may have hardly any choice.</summary>
    private const double MostForced = 15;

    /// <summary>The percentage of moves that may leave a large hole.</summary>
    private const double MostHoles = 8;

    /// <summary>Walls may keep this many cells bare for most of a game, on average.</summary>
    private const double MostBare = 1.5;

    /// <summary>The percentage of moves that may leave one of several rooms without a move.</summary>
    private const double MostIdleRooms = 20;

    /// <summary>A level below this interest is taken only when no other board is better.</summary>
    private const int DullScore = 60;

    /// <summary>At most one game in this many may be stuck after the first moves.</summary>
    private const int StuckEvery = 16;

    /// <summary>How many of the first six moves may leave a boss as he was, on average.</summary>
    private const double MostVain = 1.2;

    /// <summary>
    /// A board is worth less when more moves than this, on average, are made for the last one or two walls or cells of jelly.
    /// </summary>
    private const double MostLast = 3;
    private const int PointsPerLastMove = 5;

    private const int MostCorrections = 3;

    /// <summary>
    /// A hard level is played this many times as often as others, because its wins must come near to a half and not fall below.
    /// </summary>
    private const int HardGames = 4;

    /// <summary>One in this many of the last games tells whether the limit is far from right. If so, the others wait for a better one.</summary>
    private const int FirstLook = 3;

    /// <summary>A limit is far from right when the wins miss their aim by more points than this.</summary>
    private const int FarFromAim = 12;

    /// <summary>About how many more games of 100 are won with a limit that is one step higher.</summary>
    private const int WinsPerStep = 6;

    /// <summary>Percentages of its size at which a board is tried when it is tuned.</summary>
    private static readonly int[] s_tunings = [100, 125, 80, 150, 65];

    /// <summary>Red, pink, purple, blue, green, yellow, orange.</summary>
    private static readonly int[] s_wheel = [6, 7, 3, 1, 5, 4, 2];

    /// <summary>The steps on the wheel from a level's first colour to each of its colours. Related ones make a pair.</summary>
    private static readonly int[] s_paletteSteps = [0, 1, 3, 4, 6, 2, 5];

    /// <summary>The next level's first colour lies this many steps further round the wheel.</summary>
    private const int WheelStep = 3;

    /// <summary>After each turn of the wheel levels begin this many steps off, so that similar boards seldom share a palette.</summary>
    private const int WheelShift = 2;

    private readonly Deviser _deviser = new(sources, stock);

    /// <param name="outlines">Those that the level may have.</param>
    public Made? Choose(Plan plan, IReadOnlyList<Outline> outlines, Chance chance, Neighbourhood neighbours)
    {
        var entries = FindEntries(plan, outlines, chance, neighbours);
        foreach (var (keep, games) in effort.Rounds)
        {
            var promising = entries.OrderByDescending(static entry => entry.Worth).Take(keep);
            entries = [.. promising.Select(entry => Play(entry, games)).OfType<Entry>()];
        }
        return BestOf(entries.OrderByDescending(static entry => entry.Worth));
    }

    /// <summary>Keeps a board and sets its size, limit and stars again.</summary>
    public Made? Tune(Plan plan, Recipe recipe)
    {
        var filling = recipe.Filling;
        var demand = DemandOf(plan, filling);
        var sizes = (filling.HasSize ? s_tunings : s_tunings[..1])
            .Select(tuning => Math.Clamp(recipe.Size * tuning / 100, LeastSize, MostSizeOf(filling))).Distinct();
        return BestOf(sizes.Select(size => recipe with { Size = size, Limit = demand.MostLimit })
            .Select(sized => Play(new Entry(plan, sized, demand), effort.Rounds[^1].Games)).OfType<Entry>());
    }

    /// <summary>The first level without a flaw, or else the one with the least.</summary>
    /// <param name="entries">No more of them are played than are needed.</param>
    private Made? BestOf(IEnumerable<Entry> entries)
    {
        Made? best = null;
        foreach (var entry in entries)
        {
            if (Confirm(entry) is { } made && !(best?.Flaw <= made.Flaw))
                best = made;
            if (best?.Flaw == 0)
                break;
        }
        return best;
    }

    /// <summary>Devises boards until enough of them are good.</summary>
    private List<Entry> FindEntries(Plan plan, IReadOnlyList<Outline> outlines, Chance chance, Neighbourhood neighbours)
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
            var round = i < effort.Candidates ? effort.Rounds[0] : effort.Rounds[^1];
            if (entries.Count(static entry => entry.Worth >= GoodWorth) >= round.Keep)
                break;
        }
        return entries;
    }

    /// <summary>
    /// A picture is painted with the first two colours of the level and the next two. Related colours in each pair make it read from afar,
    /// and each level begins elsewhere on the wheel than its neighbours.
    /// </summary>
    private static int[] Palette(int number)
    {
        int first = number * WheelStep + number / s_wheel.Length * WheelShift;
        return [.. s_paletteSteps.Select(step => s_wheel[(first + step) % s_wheel.Length])];
    }

    private static int MostSizeOf(Filling filling) => filling.Statements.Any(Part.AsksForBoss) ? MostSizeOfBoss : MostSize;

    private Demand DemandOf(Plan plan, Filling filling)
    {
        var demand = Demand.Of(plan.Slot, filling.IsTimed);
        return plan.Role == Role.Surprise ? demand with { MostLeft = MostLeftOfSurprise } : demand;
    }

    /// <summary>Finds the size at which the board takes about as many moves as the level should have.</summary>
    private Entry? Enter(Plan plan, Filling filling, Chance chance)
    {
        var demand = DemandOf(plan, filling);
        // A surprise is short.
        double length = plan.Role == Role.Surprise ? .25 * chance.Fraction() : .15 + .5 * chance.Fraction();
        int wanted = demand.LeastLimit + (int)(length * (demand.MostLimit - demand.LeastLimit));
        int[] palette = Palette(plan.Slot.Number);
        var recipe = new Recipe(filling, palette[..filling.UsualColors])
        {
            Limit = demand.MostLimit,
            IsMirrored = plan.Shape != Shape.Any && chance.Fraction() < .5,
        };
        Entry? best = null;
        for (int probe = 0; probe < Probes; probe++)
        {
            if (Play(new Entry(plan, recipe, demand), effort.FirstGames) is not { } entry)
                break;
            // These figures vary little, so a few games are enough.
            if (entry.Interest is { Idle: > MostIdle } or { Mixed: < LeastMixed } or { Forced: > MostForced })
                return null;
            if (best is null || entry.Worth > best.Worth)
                best = entry;
            double factor = Math.Clamp(wanted / entry.TypicalNeed, .5, 2);
            if (factor is > LeastFactor and < MostFactor || Resized(recipe, factor, palette) is not { } next)
                break;
            recipe = next;
        }
        return best is { Flaw: < MostFirstFlaw } ? best : null;
    }

    /// <summary>The board at another size, or with one colour more or fewer if it has no size.</summary>
    /// <param name="factor">How many times as long a game should take.</param>
    /// <returns>Null when neither can change.</returns>
    private static Recipe? Resized(Recipe recipe, double factor, int[] palette)
    {
        var filling = recipe.Filling;
        int size = Math.Clamp((int)(recipe.Size * factor) / SizeStep * SizeStep, LeastSize, MostSizeOf(filling));
        if (filling.HasSize && size != recipe.Size)
            return recipe with { Size = size };
        int colors = recipe.Colors.Count + (factor > 1 ? 1 : -1);
        return colors >= filling.FewestColors && colors <= filling.MostColors ? recipe with { Colors = palette[..colors] } : null;
    }

    /// <summary>Plays a board more often than before. Random players join in once it has shown promise.</summary>
    /// <returns>Null when the board must not be used.</returns>
    private static Entry? Play(Entry entry, int games)
    {
        try
        {
            var level = LevelOf(entry.Plan, entry.Recipe);
            WatchedGame[] played = [.. entry.Games, .. WatchedGame.PlayMany(level, games, FirstSeed + entry.Games.Count, jobs: 1)];
            int limit = entry.Demand.BestLimit(SeriesOf(played), entry.Demand.MostLimit);
            var random = entry.Random;
            if (entry.Games.Count > 0)
                random = [.. random, .. WatchedGame.PlayMany(level, games / 2, FirstSeed + random.Count, jobs: 1, isRandom: true)];
            var interest = Interest.Of(level, limit, played, random);
            return IsSpoilt(played, interest) ? null : entry with { Games = played, Random = random, Limit = limit, Interest = interest };
        }
        catch (Exception error) when (error is LevelDocumentException or SourceException)
        {
            return null;
        }
    }

    private static bool IsSpoilt(WatchedGame[] games, Interest interest)
        => interest is { MovesByItself: true } or { Holes: > MostHoles }
            || games.Any(static game => game.Result.Problem is not null)
            || games.Count(static game => game.IsSoonStuck) > 1 + games.Length / StuckEvery
            || games.Average(static game => game.VainMoves) > MostVain
            || games.Average(static game => game.BareCells) > MostBare
            || IdleRooms(games) > MostIdleRooms;

    /// <summary>How many of 100 moves leave a room without a move.</summary>
    private static double IdleRooms(IReadOnlyList<WatchedGame> games)
    {
        var moves = games.SelectMany(static game => game.Moves);
        return 100 * moves.Select(static move => move.LeavesRoomIdle ? 1.0 : 0).DefaultIfEmpty().Average();
    }

    private static LevelChoice LevelOf(Plan plan, Recipe recipe) => LevelChoice.OfRecipe(recipe).At(plan.Slot);

    private static Series SeriesOf(IEnumerable<WatchedGame> games) => new([.. games.Select(static game => game.Result)]);

    /// <summary>Plays the level as it will ship on new seeds, corrects its limit if need be, and sets its stars.</summary>
    private Made? Confirm(Entry entry)
    {
        var demand = entry.Demand;
        int games = demand.Difficulty == Difficulty.Hard ? HardGames * effort.LastGames : effort.LastGames;
        int limit = entry.Limit;
        Made? best = null;
        double nearest = 0;
        for (int attempt = 0; attempt < MostCorrections; attempt++)
        {
            var recipe = entry.Recipe with { Limit = limit };
            var level = LevelOf(entry.Plan, recipe);
            if (GoalsExist.FaultsOf(level.Document).Any() || DrawnCandiesStay.FaultOf(level) is not null)
                return best;

            var played = WatchedGame.PlayMany(level, games / FirstLook, LastSeed, jobs: 1, toResult: true);
            var series = SeriesOf(played);
            bool isLastAttempt = attempt == MostCorrections - 1;
            if (!isLastAttempt && Math.Abs(MissingWins(series)) > FarFromAim && Corrected(series) is var better && better != limit)
            {
                limit = better;
                continue;
            }

            played = [.. played, .. WatchedGame.PlayMany(level, games - played.Length, LastSeed + played.Length, jobs: 1, toResult: true)];
            series = SeriesOf(played);
            if (series.SuitableStars() is not { } stars || series.Problem is not null)
                return best;
            // Played anew for each limit: a game that a lower one has ended does not tell whether these moves would have been enough.
            var random = WatchedGame.PlayMany(level, effort.LastRandomGames, LastSeed, jobs: 1, isRandom: true);
            var interest = Interest.Of(level, limit, played, random);
            double flaw = FlawOf(series, limit, demand, interest);
            double distance = Math.Abs(MissingWins(series));
            if (best is null || (flaw, distance).CompareTo((best.Flaw, nearest)) < 0)
            {
                var line = LevelLine.Of(entry.Plan.Slot, recipe with { Stars = stars }) with { Wins = (int)Math.Round(series.Wins()) };
                (best, nearest) = (new(line, interest, flaw), distance);
            }

            int next = Corrected(series);
            if (next == limit || flaw == 0 && demand.IsSettled(series.Wins()))
                break;
            limit = next;
        }
        return best;

        // The wins that 100 games lack; below 0 when there are too many.
        double MissingWins(Series series) => demand.Band.Aim - series.Wins();

        int Corrected(Series series)
            => MissingWins(series) is > 0 and var missing ? Raise(limit, missing, demand) : demand.BestLimit(series, limit);
    }

    /// <summary>How far a level is from being as hard as it should be, and from being worth playing.</summary>
    private static double FlawOf(Series series, int limit, Demand demand, Interest interest) => demand.Flaw(series, limit)
        + Math.Max(0, DullScore - interest.Score)
        + Math.Max(0, interest.RandomWins - TooManyRandomWins)
        + Math.Max(0, interest.Forced - MostForced);

    /// <summary>The games tell nothing about a higher limit than theirs, so this one is a guess.</summary>
    /// <param name="missing">Wins of 100 that the level lacks.</param>
    private static int Raise(int limit, double missing, Demand demand)
        => Math.Min(limit + Math.Max(1, (int)(missing / WinsPerStep)) * demand.Step, demand.MostLimit);

    /// <summary>A board in the contest for a level.</summary>
    private sealed record Entry(Plan Plan, Recipe Recipe, Demand Demand)
    {
        /// <summary>Its games with the highest limit.</summary>
        public IReadOnlyList<WatchedGame> Games { get; init; } = [];

        /// <summary>Those of random players.</summary>
        public IReadOnlyList<WatchedGame> Random { get; init; } = [];

        /// <summary>Null before the first game.</summary>
        public Interest? Interest { get; init; }

        public int Limit { get; init; }

        public double Flaw => Demand.Flaw(SeriesOf(Games), Limit);

        public double Worth => Interest is null ? 0 : Interest.Score
            - 2 * Flaw
            - Math.Max(0, Interest.Confetti - MostConfetti)
            - 1.5 * Math.Max(0, Interest.RandomWins - MostRandomWins)
            - PointsPerLastMove * Math.Max(0, Games.Average(static game => game.LastMoves) - MostLast)
            - .5 * Math.Abs(Interest.Filled - Plan.Filled);

        /// <summary>The median of the moves that its games took; a lost one counts as one and a half times the limit.</summary>
        public double TypicalNeed => Games.Select(game => game.Result.Needed ?? 1.5 * Demand.MostLimit).Order().ElementAt(Games.Count / 2);
    }
}

/// <summary>How many boards are tried for a level, and how often they are played.</summary>
internal sealed record Effort(
    int Candidates, int FirstGames, IReadOnlyList<(int Keep, int Games)> Rounds, int LastGames, int LastRandomGames)
{
    public static Effort Usual { get; } = new(14, 4, [(5, 8), (2, 20)], 100, 60);
}
