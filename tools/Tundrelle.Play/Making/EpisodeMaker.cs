using Tundrelle.Engine;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Levels;
using Tundrelle.Levels.Lines;
using Tundrelle.Levels.Parts;
using Tundrelle.Play.Games;
using Tundrelle.Play.Judging;

namespace Tundrelle.Play.Making;

/// <summary>What <c>make</c> changes in a level that it makes.</summary>
internal enum Change
{
    Board,

    /// <summary>What it asks for, and of the board only what that needs.</summary>
    Task,

    /// <summary>Size, limit and stars.</summary>
    Limits,
}

/// <summary>A level that is to be made.</summary>
/// <param name="Place">Its index in the set.</param>
/// <param name="Seed">Seeds its random choices.</param>
/// <param name="Wanted">All levels that the run makes.</param>
internal sealed record Job(Slot Slot, int Place, ulong Seed, IReadOnlySet<Slot> Wanted, Surroundings Around)
{
    public Chance NewChance() => new(Seed);
}

/// <summary>Makes the levels of one episode after another.</summary>
internal sealed class EpisodeMaker
{
    /// <summary>This many levels on each side say what a level may be.</summary>
    private const int Sight = 10;

    /// <summary>How often the search for a level's board begins anew while the best one has a flaw.</summary>
    private const int Rounds = 6;

    /// <summary>In this many of the last rounds a level whose own task fails gets another.</summary>
    private const int SpareRounds = 2;

    /// <summary>In the rounds with another task only this many levels on each side say what the level may be.</summary>
    private const int SpareSight = 3;

    /// <summary>In this many of the first rounds a board that is to stay as far as possible keeps its figure.</summary>
    private const int OwnRounds = 2;

    /// <summary>With a greater flaw, in points of the win rate, a level gets another task.</summary>
    private const double MostFlaw = 6;

    private const int HandMadeGames = 100;
    private const ulong SeedStep = 1_000_003;

    private readonly LevelSources _sources;
    private readonly LevelSet _set;
    private readonly int _seed;
    private readonly Stock _stock;
    private readonly Road _road;
    private readonly Arc _arc;
    private readonly Figures _figures;
    private readonly Surprises _surprises;
    private readonly Chooser _chooser;

    public EpisodeMaker(LevelSources sources, LevelSet set, int seed)
    {
        (_sources, _set, _seed) = (sources, set, seed);
        _stock = new Stock(sources);
        _road = new Road(sources, set, _stock);
        _arc = new Arc(_stock, set, slot => _road.IsHandMade(slot) ? _road.AskedOn(slot) : null);
        _figures = new Figures(_stock, _road);
        _surprises = new Surprises(_stock, _road);
        _chooser = new Chooser(sources, _stock, Effort.Usual);
    }

    /// <summary>The level has a line that was played and that names a board that looks good.</summary>
    public bool IsMade(Slot slot) => _road.IsMade(slot);

    /// <summary>Its figure has the shape that the arc deals to it.</summary>
    public bool HasItsShape(Slot slot) => _arc.Of(slot).Shape switch
    {
        Shape.Rooms => _road.OutlineOf(slot)?.Rooms.Count > 1,
        Shape.Lopsided => _road.OutlineOf(slot) is { Rooms.Count: 1, IsSymmetric: false },
        _ => true,
    };

    /// <summary>Its board asks for what the arc deals to it.</summary>
    public bool HasItsTask(Slot slot)
    {
        if (!IsMade(slot))
            return false;
        if (_road.IsHandMade(slot))
            return true;
        var plan = _arc.Of(slot);
        return plan.Surprise is null ? _road.AskedOn(slot) == plan.Tasks : _road.SurpriseOf(slot) is not null;
    }

    /// <param name="episode">Its number, from 0.</param>
    /// <param name="wanted">The levels that are made; the others are only looked at.</param>
    /// <param name="report">Gets each level once it is made, and null for one that nothing fits.</param>
    public void Make(int episode, IReadOnlySet<Slot> wanted, Change change, Action<Slot, Made?> report)
    {
        int first = episode * LevelSet.LevelsPerEpisode;
        var before = Enumerable.Range(1, Sight).Select(distance => _road.Standing(first - distance, wanted))
            .TakeWhile(static level => level is not null).OfType<Neighbour>().ToList();
        foreach (var (index, slot) in _set.Slots.Skip(first).Take(LevelSet.LevelsPerEpisode).Index())
        {
            int place = first + index;
            if (wanted.Contains(slot))
            {
                List<Neighbour?> after = [.. Enumerable.Range(1, Sight).Select(distance => _road.Standing(place + distance, wanted))];
                var job = new Job(slot, place, (ulong)_seed * SeedStep + (ulong)place, wanted, new([.. before], after));
                var made = MakeLevel(job, change);
                _road.Put(slot, made?.Line);
                report(slot, made);
            }
            if (_road.Look(slot) is { } level)
                before.Insert(0, level);
        }
    }

    /// <returns>Null when nothing fits.</returns>
    private Made? MakeLevel(Job job, Change change)
    {
        if (_sources.HandMade(_set, job.Slot) is { } file)
            return Measure(job.Slot, LevelChoice.OfFile(file).At(job.Slot));
        var line = _road.LineOf(job.Slot) is { Filling: not null } standing ? standing : null;
        if (change == Change.Limits && line is not null)
            return _chooser.Tune(_arc.Of(job.Slot), _sources.RecipeOf(line));
        return Compose(job, change == Change.Task ? line?.Filling : null);
    }

    /// <summary>A hand-made level stays as it is: its line only records how hard it is.</summary>
    private Made Measure(Slot slot, LevelChoice level)
    {
        var limits = level.Document.Limits;
        var games = WatchedGame.PlayMany(level, HandMadeGames, Chooser.LastSeed, jobs: 1, toResult: true);
        var series = new Series([.. games.Select(static game => game.Result)]);
        var line = new LevelLine(slot.Name, null, slot.Difficulty)
        {
            Limit = limits.Limit,
            Stars = limits.Stars,
            Wins = (int)Math.Round(series.Wins()),
        };
        var demand = Demand.Of(slot, limits.Mode == LevelMode.Time);
        return new(line, Interest.Of(level, limits.Limit, games, []), demand.Flaw(series, limits.Limit));
    }

    /// <summary>Finds a new board for a level.</summary>
    /// <param name="standing">The one that it has and should keep as far as its task allows; null for none.</param>
    private Made? Compose(Job job, string? standing)
    {
        var taken = job.Around.AskedBeside | PlannedNext(job);
        var dealt = _arc.Of(job.Slot);
        var surprises = _surprises.For(dealt, job, taken);
        var plan = surprises.Count > 0 ? WithSurprise(dealt, surprises[0]) : WithNewTask(dealt, job, taken);
        var free = _figures.For(plan, job, isNew: standing is null);
        if (free.Count == 0)
            return null;
        var outlines = Figures.ForRole(plan.Role, free);
        var chance = job.NewChance();
        var elsewhere = _road.FiguresBeside(job.Slot);
        var fights = _road.FightsBeside(job.Place, job.Wanted);
        Made? best = null;
        for (int round = 0; round < Rounds && best is not { Flaw: 0 }; round++)
        {
            if (IsSpare(round) && best?.Flaw <= MostFlaw)
                break;
            var found = Search(round);
            if (best is null || found?.Flaw < best.Flaw)
                best = found;
        }
        // A good board is not given up for the sake of its shape.
        return plan.Shape != Shape.Any && best?.Flaw > MostFlaw && IsMade(job.Slot) ? null : best;

        Made? Search(int round)
        {
            bool takesNextSurprise = round > OwnRounds && surprises.Count > 1;
            var spare = Agenda.SpareFor(job.Place + round, taken);
            var roundPlan = InRound(takesNextSurprise ? WithSurprise(plan, surprises[1]) : plan, round, spare);
            var around = job.Around.Within(SightIn(round, hasBoard: best is not null));
            var neighbours = new Neighbourhood(plan with { Surprise = roundPlan.Surprise }, _stock.WallsAt(job.Slot.Known), around)
            {
                Elsewhere = IsSpare(round) ? [] : elsewhere,
                Fights = fights,
            };
            if (standing is not null && round < OwnRounds && HasItsShape(job.Slot) && _road.OutlineOf(job.Slot) is { } own)
                return _chooser.Choose(roundPlan with { Standing = _road.PartsOf(standing) }, [own], chance, neighbours);
            return _chooser.Choose(roundPlan, IsSpare(round) ? free : outlines, chance, neighbours);
        }
    }

    /// <summary>What the next level is to ask for; nothing when it stands already and shows that itself.</summary>
    private TaskKinds PlannedNext(Job job)
        => job.Around.After[0] is null && _set.Slots.ElementAtOrDefault(job.Place + 1) is { } next ? _arc.Of(next).Tasks : TaskKinds.None;

    /// <summary>One of the last rounds, in which a level gets another task.</summary>
    private static bool IsSpare(int round) => round >= Rounds - SpareRounds;

    /// <summary>How many levels on each side count. If nothing has fitted by the very last round, only the neighbours do.</summary>
    private static int SightIn(int round, bool hasBoard)
    {
        if (!IsSpare(round))
            return Sight;
        return round == Rounds - 1 && !hasBoard ? 1 : SpareSight;
    }

    /// <summary>
    /// Some leads fit few boards. Then another one takes the level, and at last it gets another task. The fights of a boss stay in his land.
    /// </summary>
    private static Plan InRound(Plan plan, int round, TaskKinds spare)
    {
        if (plan.Fight is not null)
            return plan;
        if (IsSpare(round))
            return plan with { Lead = null, Surprise = null, Role = Role.Mix, Tasks = spare, IsOpen = false };
        if (!IsSpare(round + 1))
            return plan;
        var role = plan.Role is Role.Finale or Role.Surprise ? plan.Role : Role.Mix;
        return plan with { Lead = null, IsOpen = false, Role = role };
    }

    private static Plan WithSurprise(Plan plan, StockedPart surprise)
        => plan with { Surprise = surprise, Tasks = surprise.Tasks, IsOpen = plan.IsOpen && surprise.Kind != PartKind.Wall };

    /// <summary>
    /// A level that would ask for the same as the last but one, or the next but one, gets another task, and so does one on which nothing
    /// can surprise. Bosses stay in their lands.
    /// </summary>
    private static Plan WithNewTask(Plan plan, Job job, TaskKinds taken)
    {
        var near = job.Around.AskedTwoAway;
        bool lacksSurprise = plan.Surprise is not null;
        bool returnsSoon = (plan.Tasks & near & ~TaskKinds.Boss) != 0;
        var task = lacksSurprise || returnsSoon ? Agenda.SpareFor(job.Place, taken | near) : TaskKinds.None;
        if (task == TaskKinds.None)
            return plan;
        var role = plan.Role == Role.Finale ? plan.Role : Role.Mix;
        return plan with { Lead = null, Surprise = null, Tasks = task, Role = role };
    }
}
