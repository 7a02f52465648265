using Tundrelle.Levels.Elements;
using Tundrelle.Levels.Lines;
using Tundrelle.Levels.Parts;

namespace Tundrelle.Play.Making;

/// <summary>What a level does in its episode.</summary>
internal enum Role
{
    /// <summary>The lead alone.</summary>
    Show,

    /// <summary>The lead with a little beside it.</summary>
    Grow,

    /// <summary>The lead with more beside it.</summary>
    Mix,

    /// <summary>The fullest boards: the two hard levels.</summary>
    Peak,

    /// <summary>A rest after a hard level: specials and little else.</summary>
    Rest,

    /// <summary>The lead with motion or danger.</summary>
    Twist,

    /// <summary>The partner takes over.</summary>
    Partner,

    /// <summary>One small task that is seldom asked for, and nothing else.</summary>
    Surprise,

    /// <summary>A large and generous board.</summary>
    Finale,
}

/// <summary>What the figure of a level must be.</summary>
internal enum Shape
{
    Any,

    /// <summary>It has several rooms.</summary>
    Rooms,

    /// <summary>Its sides differ.</summary>
    Lopsided,
}

/// <summary>What the arc wants of a level.</summary>
/// <param name="Lead">The element that it is about; null leaves it open.</param>
/// <param name="Density">The share of cells that should hold more than a candy if there are walls.</param>
internal sealed record Plan(Slot Slot, Role Role, ElementInfo? Lead, double Density)
{
    /// <summary>How much less of a board is filled without walls, in points.</summary>
    private const double FilledByWalls = 18;

    /// <summary>The lead is so new that it returns sooner than anything else.</summary>
    public bool IsPractice { get; init; }

    /// <summary>The board has no walls.</summary>
    public bool IsOpen { get; init; }

    /// <summary>The share of cells that should hold more than a candy.</summary>
    public double Filled => IsOpen ? Density - FilledByWalls : Density;

    public Shape Shape { get; init; }

    /// <summary>What it asks for; none leaves that open.</summary>
    public TaskKinds Tasks { get; init; }

    /// <summary>The part that sets the task of a surprise.</summary>
    public StockedPart? Surprise { get; init; }

    /// <summary>The part that makes the fight of a level in the land of a boss.</summary>
    public StockedPart? Fight { get; init; }

    /// <summary>The parts of the board that the level has now. A new one keeps those that suit it.</summary>
    public IReadOnlyList<StockedPart> Standing { get; init; } = [];
}

/// <summary>Deals leads to the episodes: whatever has been away longest comes back first. The lead takes turns with other things.</summary>
internal sealed class Arc
{
    private const int EpisodesInTour = 10;
    private const int BossEpisode = 7;

    /// <summary>For this many levels after its first, a new element leads every second one.</summary>
    private const int PracticeLevels = 20;

    /// <summary>For this many levels after its first, a new element may return at once.</summary>
    private const int FirstPractice = 8;

    /// <summary>The levels after an episode's first one on which its lead grows.</summary>
    private const int GrowingLevels = 3;

    /// <summary>From this episode on one level of each has several rooms, and in every second one another level is lopsided.</summary>
    private const int FirstRooms = 8;
    private const int LopsidedEvery = 2;

    /// <summary>Few collectors fit in a room, and they are full too soon.</summary>
    private const TaskKinds SeldomInRooms = TaskKinds.Feed;

    /// <summary>The levels with rooms and the lopsided ones stand this many places further on than in the last episode.</summary>
    private const int ShapeStep = 3;

    /// <summary>A boss needs a large board, and against the clock nobody looks for the way that candies take.</summary>
    private const TaskKinds NeverInRooms = TaskKinds.Boss | TaskKinds.Clock;

    /// <summary>Where the surprises stand, counted from the first hard level, and from the second.</summary>
    private static readonly int[] s_surprisesAtFirst = [-5, 1];
    private const int SurpriseAtSecond = -3;

    /// <summary>Level and share of filled cells; between two levels it rises evenly.</summary>
    private static readonly (int Level, double Filled)[] s_density = [(60, 30), (1000, 45), (3000, 55), (5020, 55)];

    private static readonly string[] s_bosses = ["mole", "yeti"];

    /// <summary>What comes with them and never leads.</summary>
    private static readonly string[] s_companions = ["rocket", "worm", "small-yeti"];

    private readonly Stock _stock;
    private readonly LevelSet _set;
    private readonly List<(ElementInfo? Lead, ElementInfo? Partner)> _episodes;

    /// <summary>All leads in the order of their first levels. They return one after another in the last episode.</summary>
    private readonly List<ElementInfo> _road;

    private readonly Dictionary<Slot, Plan> _plans;

    /// <param name="handMade">The tasks of a hand-made level; null for any other.</param>
    public Arc(Stock stock, LevelSet set, Func<Slot, TaskKinds?> handMade)
    {
        (_stock, _set) = (stock, set);
        _road = [.. Elements(int.MaxValue - 1, PartKind.Prize).OrderBy(static element => element.FirstLevel)];
        _episodes = DealLeads();
        var agenda = new Agenda(stock, handMade);
        _plans = agenda.Deal([.. set.Slots.Select(Outline)]).ToDictionary(static plan => plan.Slot);
        if (set == LevelSet.Normal && stock.Chambers.Count > 0)
            DealShapes(slot => handMade(slot) is not null);
        if (set == LevelSet.Normal)
            DealFights(agenda, slot => handMade(slot) is not null);
    }

    public Plan Of(Slot slot) => _plans[slot];

    private List<(ElementInfo? Lead, ElementInfo? Partner)> DealLeads()
    {
        var episodes = new List<(ElementInfo? Lead, ElementInfo? Partner)>();
        var lastSeen = new Dictionary<ElementInfo, int>();
        int bossEpisodes = 0;
        foreach (var (index, slots) in _set.Slots.Chunk(LevelSet.LevelsPerEpisode).Index())
        {
            int known = slots.Min(static slot => slot.Known);
            var elements = Elements(known, PartKind.Prize, PartKind.Twist).Except(_stock.WallsAt(known));
            var (bosses, others) = (new List<ElementInfo>(), new List<ElementInfo>());
            foreach (var element in elements.Where(static element => !s_companions.Contains(element.Name)))
                (s_bosses.Contains(element.Name) ? bosses : others).Add(element);
            bool belongsToBoss = index % EpisodesInTour == BossEpisode && bosses.Count > 0;
            var lead = belongsToBoss ? bosses[bossEpisodes++ % bosses.Count] : Deal(others);
            episodes.Add((lead, Deal(others)));

            // The latest element is dealt first, so that what is new comes back soon.
            ElementInfo? Deal(List<ElementInfo> stack)
            {
                var next = stack.OrderBy(element => lastSeen.GetValueOrDefault(element, -1))
                    .ThenByDescending(static element => element.FirstLevel).FirstOrDefault();
                if (next is not null)
                    lastSeen[next] = index;
                return next;
            }
        }
        return episodes;
    }

    /// <summary>Chooses the levels with rooms and the lopsided ones.</summary>
    private void DealShapes(Func<Slot, bool> isHandMade)
    {
        foreach (var (index, slots) in _set.Slots.Chunk(LevelSet.LevelsPerEpisode).Index().Skip(FirstRooms - 1))
        {
            var fit = slots.Select(Of).Where(MayHaveRooms).ToList();
            if (fit.Count < 2)
                continue;
            int first = index * ShapeStep;
            var rooms = From(first).OrderBy(static plan => plan.Tasks.HasFlag(SeldomInRooms)).First();
            _plans[rooms.Slot] = rooms with { Lead = null, Shape = Shape.Rooms };
            if (index % LopsidedEvery != 0)
                continue;
            var lopsided = From(first + fit.Count / 2).First(plan => plan != rooms);
            _plans[lopsided.Slot] = lopsided with { Shape = Shape.Lopsided };

            IEnumerable<Plan> From(int place) => fit.Select((_, step) => fit[(place + step) % fit.Count]);
        }

        bool MayHaveRooms(Plan plan) => plan.Role is Role.Grow or Role.Mix or Role.Twist or Role.Partner
            && !plan.IsPractice
            && (plan.Tasks & NeverInRooms) == 0
            && !isHandMade(plan.Slot);
    }

    /// <summary>Deals the fights of the lands that belong to a boss, and of those in which he or a companion is new.</summary>
    private void DealFights(Agenda agenda, Func<Slot, bool> isHandMade)
    {
        List<Plan> road = [.. _set.Slots.Select(Of)];
        var fights = new Fights(_stock, agenda, road, isHandMade);
        foreach (var (index, slots) in _set.Slots.Chunk(LevelSet.LevelsPerEpisode).Index().Skip(1))
        {
            if (BossOf(index, slots) is { } boss)
                fights.Deal(index * LevelSet.LevelsPerEpisode, boss);
        }
        foreach (var plan in road)
            _plans[plan.Slot] = plan;
    }

    private ElementInfo? BossOf(int episode, Slot[] slots)
    {
        if (_episodes[episode].Lead is { } lead && s_bosses.Contains(lead.Name))
            return lead;
        var newcomer = _stock.Of(PartKind.Twist, slots[^1].Known)
            .FirstOrDefault(part => part.Tasks == TaskKinds.Boss && part.FirstLevel >= slots[0].Known);
        return newcomer?.Elements.FirstOrDefault(static element => s_bosses.Contains(element.Name));
    }

    /// <summary>The plan without its tasks.</summary>
    private Plan Outline(Slot slot, int place)
    {
        var (episode, index) = Math.DivRem(place, LevelSet.LevelsPerEpisode);
        var (lead, partner) = _episodes[episode];
        var levels = _set.Slots.Skip(episode * LevelSet.LevelsPerEpisode).Take(LevelSet.LevelsPerEpisode);
        var curve = levels.Select(static other => other.Difficulty).ToList();
        var role = RoleOf(curve, index);
        bool isPractice = false;
        if (_set == LevelSet.Normal && place >= _set.Slots.Count - LevelSet.LevelsPerEpisode)
            lead = _road[index * (_road.Count - 1) / (LevelSet.LevelsPerEpisode - 1)];
        else if (_set == LevelSet.Normal && Practised(slot) is { } fresh)
            (lead, isPractice) = (fresh, slot.Number - fresh.FirstLevel <= FirstPractice);
        else if (role is Role.Rest or Role.Surprise || !IsTurnOfLead(curve, index))
            lead = null;
        else if (role == Role.Partner || role == Role.Peak && index > LevelSet.LevelsPerEpisode / 2)
            lead = partner;
        return new(slot, role, lead, Density(slot, role)) { IsPractice = isPractice };
    }

    /// <summary>The lead opens the episode, and has every second level on the way to each hard one.</summary>
    private static bool IsTurnOfLead(List<Difficulty> curve, int index)
    {
        if (index < 2)
            return index == 0;
        int nextHard = curve.IndexOf(Difficulty.Hard, index);
        return nextHard < 0 || (nextHard - index) % 2 == 0;
    }

    private static Role RoleOf(List<Difficulty> curve, int index)
    {
        int first = curve.IndexOf(Difficulty.Hard), last = curve.LastIndexOf(Difficulty.Hard);
        if (curve[index] == Difficulty.Hard)
            return Role.Peak;
        if (index == 0)
            return Role.Show;
        if (index == curve.Count - 1)
            return Role.Finale;
        if (first >= 0 && (s_surprisesAtFirst.Contains(index - first) || index - last == SurpriseAtSecond))
            return Role.Surprise;
        if (curve[index - 1] == Difficulty.Hard)
            return Role.Rest;
        if (index <= GrowingLevels)
            return Role.Grow;
        if (index < first)
            return Role.Mix;
        return index <= (first + last) / 2 ? Role.Twist : Role.Partner;
    }

    private static double Density(Slot slot, Role role)
    {
        int level = Math.Clamp(slot.Known, s_density[0].Level, s_density[^1].Level);
        var (from, to) = s_density.Zip(s_density.Skip(1)).First(step => level <= step.Second.Level);
        return from.Filled + (to.Filled - from.Filled) * (level - from.Level) / (to.Level - from.Level) + role switch
        {
            Role.Show or Role.Rest => -12,
            Role.Surprise => -8,
            Role.Peak => 10,
            Role.Finale => 5,
            _ => 0,
        };
    }

    private List<ElementInfo> Elements(int known, params PartKind[] kinds)
        => [.. kinds.SelectMany(kind => _stock.Of(kind, known)).Select(static part => part.Main).OfType<ElementInfo>().Distinct()];

    /// <summary>A new element leads every second of the twenty levels after its first; several new ones take turns.</summary>
    private ElementInfo? Practised(Slot slot)
    {
        var fresh = Elements(slot.Number, PartKind.Prize, PartKind.Twist, PartKind.Wall)
            .FindAll(element => slot.Number - element.FirstLevel is >= 0 and <= PracticeLevels);
        return fresh.Count == 0 || (slot.Number - fresh[0].FirstLevel) % 2 != 0 ? null : fresh[slot.Number / 2 % fresh.Count];
    }
}
