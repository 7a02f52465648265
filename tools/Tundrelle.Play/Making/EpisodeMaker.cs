using System.Collections.Concurrent;
using Tundrelle.Engine;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Levels;
using Tundrelle.Levels.Elements;
using Tundrelle.Levels.Layouts;
using Tundrelle.Levels.Lines;
using Tundrelle.Levels.Parts;
using Tundrelle.Play.Games;
using Tundrelle.Play.Judging;

namespace Tundrelle.Play.Making;

/// <summary>What <c>make</c> changes of a level that it makes.</summary>
internal enum Change
{
    Board,

    /// <summary>What it asks for, and of the board only what that needs.</summary>
    Task,

    /// <summary>Size, limit and stars.</summary>
    Limits,
}

/// <summary>Makes the levels of one episode after another.</summary>
internal sealed class EpisodeMaker
{
    /// <summary>The outlines from which an episode's boards are chosen.</summary>
    private const int SymmetricOutlines = 20;
    private const int OtherOutlines = 3;

    /// <summary>A level with rooms gets one of this many.</summary>
    private const int ChambersPerLevel = 6;

    /// <summary>The last level of an episode gets one of this many of its largest outlines.</summary>
    private const int LargeBoards = 8;

    /// <summary>No outline returns within this many levels.</summary>
    private const int OutlineDistance = 100;

    /// <summary>No silhouette like it stands within this many.</summary>
    private const int LikenessDistance = 12;

    /// <summary>No figure is built like it within this many.</summary>
    private const int BuildDistance = 4;

    /// <summary>This many levels on each side say what one may be.</summary>
    private const int Sight = 10;

    /// <summary>After so many figures on like feet comes one on others.</summary>
    private const int FeetAlike = 2;

    /// <summary>With fewer of its own left, an episode takes any outline that is not in sight.</summary>
    private const int FewestOutlines = 5;

    /// <summary>How often the search for a level's board begins anew while the best one has a flaw.</summary>
    private const int Rounds = 6;

    /// <summary>In so many of the last rounds a level whose own task fails gets another.</summary>
    private const int SpareRounds = 2;

    /// <summary>In these only so many levels on each side say what it may be, and in the very last round only its neighbours, if nothing has fitted yet.</summary>
    private const int SpareSight = 3;

    /// <summary>In so many of the first rounds a board that is to stay as far as possible keeps its figure.</summary>
    private const int OwnRounds = 2;

    /// <summary>With a greater flaw, in points of the win rate, a level gets another task.</summary>
    private const double MostFlaw = 6;

    private const int HandMadeGames = 100;

    private readonly LevelSources _sources;
    private readonly LevelSet _set;
    private readonly int _seed;
    private readonly Stock _stock;
    private readonly LineTable _lines;
    private readonly Arc _arc;
    private readonly Chooser _chooser;
    private readonly ConcurrentDictionary<string, bool> _looksWell = new();
    private readonly ConcurrentDictionary<Slot, bool> _done = new();

    /// <summary>The outlines of each episode.</summary>
    private readonly List<List<Outline>> _outlines;

    public EpisodeMaker(LevelSources sources, LevelSet set, int seed)
    {
        (_sources, _set, _seed) = (sources, set, seed);
        _stock = new Stock(sources);
        _lines = sources.Lines(set);
        _arc = new Arc(_stock, set, slot => sources.HandMade(set, slot) is null ? null : Tasks.Of(sources.FactsOf(sources.Level(set, slot))));
        _chooser = new Chooser(sources, set, _stock, Effort.Usual);
        _outlines = Deal(_stock.Outlines, (set.Slots.Count + LevelSet.LevelsPerEpisode - 1) / LevelSet.LevelsPerEpisode);
    }

    /// <summary>The level has a line that was played, and that names a board which looks well.</summary>
    public bool IsMade(Slot slot) => _lines.Of(slot) is { Wins: not null } line
        && (_sources.HandMade(_set, slot) is not null ? line.Filling is null : line.Filling is not null && _looksWell.GetOrAdd(line.Filling, LooksWell));

    /// <summary>Its figure has the shape that the arc deals to it.</summary>
    public bool HasItsShape(Slot slot) => _arc.Of(slot).Shape switch
    {
        Shape.Rooms => OutlineOf(slot)?.Rooms.Count > 1,
        Shape.Lopsided => OutlineOf(slot) is { Rooms.Count: 1, IsSymmetric: false },
        _ => true,
    };

    /// <summary>Its board asks for what the arc deals to it.</summary>
    public bool HasItsTask(Slot slot)
    {
        var plan = _arc.Of(slot);
        return IsMade(slot) && (_sources.HandMade(_set, slot) is not null
            || (plan.Surprise is null ? Tasks.Of(_sources.FactsOf(_sources.Level(_set, slot))) == plan.Tasks : PartsOf(_lines.Of(slot)!.Filling!).Exists(static part => part.IsSurprise)));
    }

    /// <param name="episode">Its number, from 0.</param>
    /// <param name="wanted">The levels that are made; the others are only looked at.</param>
    /// <param name="report">Gets each level once it stands, and null for one that nothing fits.</param>
    public void Make(int episode, IReadOnlySet<Slot> wanted, Change change, Action<Slot, Made?> report)
    {
        int first = episode * LevelSet.LevelsPerEpisode;
        var before = Enumerable.Range(1, Sight).Select(distance => Standing(first - distance, wanted)).TakeWhile(static level => level is not null).OfType<(Filling?, LevelFacts)>().ToList();
        foreach (var (index, slot) in _set.Slots.Skip(first).Take(LevelSet.LevelsPerEpisode).Index())
        {
            int place = first + index;
            if (wanted.Contains(slot))
            {
                var made = MakeLevel(slot, place, change, before, [.. Enumerable.Range(1, Sight).Select(distance => Standing(place + distance, wanted))], wanted);
                if (made is not null)
                    _lines.Put(made.Line);
                _done.TryAdd(slot, true);
                report(slot, made);
            }
            if (Look(place) is { } level)
                before.Insert(0, level);
        }
    }

    /// <param name="place">The level's index in the set.</param>
    /// <param name="before">The levels before it, the nearest first.</param>
    /// <param name="after">Those after it, the next one first; null for one that does not stand yet.</param>
    /// <returns>Null when nothing fits.</returns>
    private Made? MakeLevel(Slot slot, int place, Change change, List<(Filling? Filling, LevelFacts Facts)> before, List<(Filling? Filling, LevelFacts Facts)?> after, IReadOnlySet<Slot> wanted)
    {
        if (_sources.HandMade(_set, slot) is { } file)
            return Measure(slot, LevelChoice.OfFile(file) with { Number = slot.Number });
        var line = _lines.Of(slot) is { Filling: not null } standing ? standing : null;
        if (change == Change.Limits && line is not null)
            return _chooser.Tune(_arc.Of(slot), _sources.RecipeOf(line));
        return Compose(slot, place, before, after, change == Change.Task ? line?.Filling : null, wanted);
    }

    /// <summary>Finds a new board for a level.</summary>
    /// <param name="standing">The one that it has and should keep as far as its task allows; null for none.</param>
    private Made? Compose(Slot slot, int place, List<(Filling? Filling, LevelFacts Facts)> before, List<(Filling? Filling, LevelFacts Facts)?> after, string? standing, IReadOnlySet<Slot> wanted)
    {
        var next = after is [{ } neighbour, ..] ? Tasks.Of(neighbour.Facts)
            : _set.Slots.ElementAtOrDefault(place + 1) is { } following ? _arc.Of(following).Tasks : TaskKinds.None;
        var taken = next | (before.Count > 0 ? Tasks.Of(before[0].Facts) : TaskKinds.None);
        var near = (before.Count > 1 ? Tasks.Of(before[1].Facts) : TaskKinds.None) | (after is [_, { } second, ..] ? Tasks.Of(second.Facts) : TaskKinds.None);
        var dealt = _arc.Of(slot);
        var surprises = SurprisesFor(dealt, before, after, taken, near, place);
        var plan = surprises.Count > 0 ? WithSurprise(dealt, surprises[0]) : WithNewTask(dealt, taken, near, place);
        var free = plan.Shape switch
        {
            Shape.Rooms => FreeChambers(place, wanted),
            Shape.Lopsided => FreeOutlines(place, ofEpisode: false, wanted).FindAll(static outline => !outline.IsSymmetric),
            _ => FreeOutlines(place, ofEpisode: standing is null, wanted),
        };
        if (free.Count == 0)
            return null;
        var outlines = plan.Role == Role.Finale ? [.. free.OrderByDescending(static outline => outline.Cells.Count).Take(LargeBoards)] : free;
        var chance = ChanceAt(place);
        HashSet<string> elsewhere = [.. _set.Slots.Where(other => other != slot).Select(other => _lines.Of(other)?.Filling).OfType<string>().Select(Neighbourhood.FigureOf)];
        Made? best = null;
        for (int round = 0; round < Rounds && best is not { Flaw: 0 }; round++)
        {
            bool isSpare = round >= Rounds - SpareRounds;
            if (isSpare && best?.Flaw <= MostFlaw)
                break;
            int sight = !isSpare ? Sight : round < Rounds - 1 || best is not null ? SpareSight : 1;
            var roundPlan = InRound(round > OwnRounds && surprises.Count > 1 ? WithSurprise(plan, surprises[1]) : plan, round, Agenda.SpareFor(place + round, taken));
            var neighbours = new Neighbourhood(plan with { Surprise = roundPlan.Surprise }, _stock.WallsAt(slot.Known), before[..Math.Min(sight, before.Count)], after[..sight]) { Elsewhere = isSpare ? [] : elsewhere };
            var found = standing is not null && round < OwnRounds && HasItsShape(slot)
                ? _chooser.Choose(roundPlan with { Standing = PartsOf(standing) }, [_sources.Outlines[standing.Split('/')[0]]], chance, neighbours)
                : _chooser.Choose(roundPlan, isSpare ? free : outlines, chance, neighbours);
            if (best is null || found?.Flaw < best.Flaw)
                best = found;
        }
        // A good board is not given up for the sake of its shape.
        return plan.Shape != Shape.Any && best?.Flaw > MostFlaw && IsMade(slot) ? null : best;
    }

    /// <summary>Some leads fit few boards. Then another one takes the level, and at last it gets another task.</summary>
    private static Plan InRound(Plan plan, int round, TaskKinds spare)
    {
        if (round >= Rounds - SpareRounds)
            return plan with { Lead = null, Surprise = null, Role = Role.Mix, Tasks = spare, IsOpen = false };
        return round < Rounds - SpareRounds - 1 ? plan : plan with { Lead = null, IsOpen = false, Role = plan.Role is Role.Finale or Role.Surprise ? plan.Role : Role.Mix };
    }

    /// <summary>
    /// What may surprise on a level: whatever was away for longest comes first, and last what is of the same kind as the task of a level two away.
    /// Two specials to fire together are asked for once in an episode, and nothing returns at once.
    /// </summary>
    /// <param name="taken">The tasks of its neighbours.</param>
    /// <param name="near">Those of the levels two away.</param>
    private List<StockedPart> SurprisesFor(Plan plan, List<(Filling? Filling, LevelFacts Facts)> before, List<(Filling? Filling, LevelFacts Facts)?> after, TaskKinds taken, TaskKinds near, int place)
    {
        if (plan.Surprise is null)
            return [];
        var neighbours = new Neighbourhood(plan, _stock.WallsAt(plan.Slot.Known), before, after);
        int first = place / LevelSet.LevelsPerEpisode * LevelSet.LevelsPerEpisode;
        var distances = new Dictionary<StockedPart, int>();
        bool hasPair = false;
        foreach (var (index, slot) in _set.Slots.Index())
        {
            if (index == place || _lines.Of(slot)?.Filling is not { } board || PartsOf(board).Find(static part => part.IsSurprise) is not { } surprise)
                continue;
            distances[surprise] = Math.Min(distances.GetValueOrDefault(surprise, int.MaxValue), Math.Abs(index - place));
            hasPair |= IsPair(surprise) && index >= first && index < first + LevelSet.LevelsPerEpisode;
        }
        return [.. _stock.Parts.Where(part => part.IsSurprise && part.FirstLevel <= plan.Slot.Known && (part.Tasks & taken) == 0 && !(hasPair && IsPair(part)) && neighbours.Allows(part))
            .OrderBy(part => (part.Tasks & near) != 0).ThenByDescending(part => distances.GetValueOrDefault(part, int.MaxValue)).ThenByDescending(part => part == plan.Surprise)];

        static bool IsPair(StockedPart part) => part.Tasks == TaskKinds.Specials;
    }

    private static Plan WithSurprise(Plan plan, StockedPart surprise)
        => plan with { Surprise = surprise, Tasks = surprise.Tasks, IsOpen = plan.IsOpen && surprise.Kind != PartKind.Wall };

    /// <summary>
    /// A level that would ask for the same as the last but one, or the next but one, gets another task, and so does one on which nothing can surprise.
    /// Bosses stay in their lands.
    /// </summary>
    private static Plan WithNewTask(Plan plan, TaskKinds taken, TaskKinds near, int turn)
        => (plan.Surprise is not null || (plan.Tasks & near & ~TaskKinds.Boss) != 0) && Agenda.SpareFor(turn, taken | near) is not TaskKinds.None and var task
            ? plan with { Lead = null, Surprise = null, Tasks = task, Role = plan.Role == Role.Finale ? plan.Role : Role.Mix }
            : plan;

    private List<StockedPart> PartsOf(string board)
        => [.. board.Split('/')[1].Split(Assembly.Joint).Select(name => _stock.Parts.FirstOrDefault(part => part.Part.Name == name)).OfType<StockedPart>()];

    /// <summary>
    /// Deals outlines to the episodes. Whatever was away for longest comes back first, and a little chance parts those that were together.
    /// </summary>
    private static List<List<Outline>> Deal(IReadOnlyList<Outline> stock, int episodes)
    {
        var chance = new Chance(1);
        var hands = Enumerable.Range(0, episodes).Select(static _ => new List<Outline>()).ToList();
        foreach (var (kind, count) in stock.GroupBy(static outline => outline.IsSymmetric).Select(static kind => (kind, kind.Key ? SymmetricOutlines : OtherOutlines)))
        {
            double round = (double)kind.Count() / count;
            var due = kind.ToDictionary(static outline => outline, _ => round * chance.Fraction());
            foreach (var hand in hands)
            {
                foreach (var outline in due.OrderBy(static outline => outline.Value).Take(count).Select(static outline => outline.Key).ToList())
                {
                    hand.Add(outline);
                    due[outline] += round * (.75 + .5 * chance.Fraction());
                }
            }
        }
        return hands;
    }

    private bool LooksWell(string board)
    {
        try
        {
            return _sources.FillingOf(board) is { } filling && _sources.Outlines[filling.Layout.Name] is var outline
                && (_stock.Outlines.Contains(outline) || _stock.Chambers.Contains(outline)) && new Looks(outline, filling).Fault is null;
        }
        catch (SourceException)
        {
            return false;
        }
    }

    /// <summary>A hand-made level stays as it is: its line only records how hard it is.</summary>
    private Made Measure(Slot slot, LevelChoice level)
    {
        var limits = level.Document.Limits;
        var games = WatchedGame.PlayMany(level, HandMadeGames, Chooser.LastSeed, jobs: 1, toResult: true);
        var series = new Series([.. games.Select(static game => game.Result)]);
        var line = new LevelLine(slot.Name, null, slot.Difficulty) { Limit = limits.Limit, Stars = limits.Stars, Wins = (int)Math.Round(series.Wins()) };
        return new(line, Interest.Of(level, limits.Limit, games, []), Demand.Of(_set, slot, limits.Mode == LevelMode.Time).Flaw(series, limits.Limit));
    }

    /// <param name="ofEpisode">Those that were dealt to its episode, as long as enough are left.</param>
    /// <param name="wanted">The levels that are made. All others keep their outlines, even those that would not look well enough today.</param>
    private List<Outline> FreeOutlines(int place, bool ofEpisode, IReadOnlySet<Slot> wanted)
    {
        var near = NamesWithin(OutlineDistance, place, wanted);
        var (alike, next) = (OutlinesWithin(LikenessDistance), OutlinesWithin(BuildDistance));
        var feet = _set.Slots.Take(Math.Max(0, place - FeetAlike)..place).Select(slot => OutlineOf(slot)?.Foot).ToList();
        var worn = feet.Count == FeetAlike && feet.Distinct().Count() == 1 ? feet[0] : null;
        var free = _outlines[place / LevelSet.LevelsPerEpisode].FindAll(IsNew);
        if (ofEpisode && free.Count >= FewestOutlines)
            return free;
        free = [.. _stock.Outlines.Where(IsNew)];
        if (free.Count == 0)
            free = [.. _stock.Outlines.Where(outline => !near.Contains(outline.Name))];
        return free.Count > 0 ? free : [.. _stock.Outlines];

        bool IsNew(Outline outline) => !near.Contains(outline.Name) && !alike.Exists(outline.IsLike) && !next.Exists(outline.IsBuiltLike) && outline.Foot != worn;

        List<Outline> OutlinesWithin(int distance) => [.. NamesWithin(distance, place, wanted).Select(_sources.Outlines.GetValueOrDefault).OfType<Outline>()];
    }

    /// <summary>The outlines of the levels around one.</summary>
    private HashSet<string> NamesWithin(int distance, int place, IReadOnlySet<Slot> wanted)
        => [.. _set.Slots.Take(Math.Max(0, place - distance)..(place + distance)).Where(slot => slot != _set.Slots[place] && (!wanted.Contains(slot) || IsMade(slot)))
            .Select(slot => _lines.Of(slot)?.Filling?.Split('/')[0]).OfType<string>()];

    private Outline? OutlineOf(Slot slot) => _lines.Of(slot)?.Filling is { } filling ? _sources.Outlines.GetValueOrDefault(filling.Split('/')[0]) : null;

    /// <summary>A few figures of several rooms that are not in sight, others with another seed. Thin walls must be known.</summary>
    private List<Outline> FreeChambers(int place, IReadOnlySet<Slot> wanted)
    {
        int known = _set.Slots[place].Known;
        bool knowsFences = _stock.Of(PartKind.Twist, known).Any(static part => part.Part is { JoinsRooms: true, HasFence: true });
        var near = NamesWithin(OutlineDistance, place, wanted);
        List<Outline> chambers = [.. _stock.Chambers.Where(outline => !near.Contains(outline.Name) && (knowsFences || !outline.HasOpenRooms))];
        ChanceAt(place).Shuffle(chambers);
        return chambers[..Math.Min(ChambersPerLevel, chambers.Count)];
    }

    private Chance ChanceAt(int place) => new((ulong)_seed * 1_000_003 + (ulong)place);

    /// <summary>A level, unless it is still to be made: then it says nothing yet.</summary>
    private (Filling? Filling, LevelFacts Facts)? Standing(int place, IReadOnlySet<Slot> wanted)
        => _set.Slots.ElementAtOrDefault(place) is { } slot && (!wanted.Contains(slot) || _done.ContainsKey(slot)) && IsMade(slot) ? Look(place) : null;

    private (Filling? Filling, LevelFacts Facts)? Look(int place)
    {
        if (_set.Slots.ElementAtOrDefault(place) is not { } slot)
            return null;
        try
        {
            var filling = _sources.HandMade(_set, slot) is null && _lines.Of(slot) is { } line ? _sources.FillingOf(line) : null;
            return (filling, _sources.FactsOf(_sources.Level(_set, slot)));
        }
        catch (SourceException)
        {
            return null;
        }
    }
}
