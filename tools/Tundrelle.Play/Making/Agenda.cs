using Tundrelle.Levels.Lines;
using Tundrelle.Levels.Parts;

namespace Tundrelle.Play.Making;

/// <summary>
/// Deals each level its tasks, so that a player's plan changes from one level to the next, and leaves some boards without walls.
/// </summary>
internal sealed class Agenda(Stock stock, Func<Slot, TaskKinds?> handMade)
{
    /// <summary>
    /// How often each task should be asked for, alone or beside another one. A task that no player knows yet leaves its share to
    /// the others.
    /// </summary>
    private static readonly (TaskKinds Task, double Share)[] s_shares =
    [
        (TaskKinds.Floor, .28), (TaskKinds.Walls, .2), (TaskKinds.Pieces, .18), (TaskKinds.Feed, .18),
        (TaskKinds.Gather, .17), (TaskKinds.Specials, .16), (TaskKinds.Match, .1), (TaskKinds.Bring, .1),
        (TaskKinds.Boss, .08), (TaskKinds.Spread, .07), (TaskKinds.Clock, .05), (TaskKinds.Score, .03),
    ];

    /// <summary>Tasks that every board can have, for levels on which the dealt one fails.</summary>
    private static readonly TaskKinds[] s_spares = [TaskKinds.Gather, TaskKinds.Walls, TaskKinds.Feed, TaskKinds.Floor];

    /// <summary>A second task joins the first once it is this much overdue, in levels.</summary>
    private const double Overdue = .5;

    /// <summary>
    /// A boss decides his level alone. The clock needs something else to be done, points come by themselves, and besides a few single things
    /// there must be more to do.
    /// </summary>
    private const TaskKinds NeverAlone = TaskKinds.Clock | TaskKinds.Score | TaskKinds.Pieces | TaskKinds.Match | TaskKinds.Bring;
    private const TaskKinds AlwaysAlone = TaskKinds.Boss;

    /// <summary>How often a board has no walls. They are needed where something asks for them, and on the fullest boards.</summary>
    private const double OpenShare = .22;
    private const TaskKinds NeedsWalls = TaskKinds.Walls | TaskKinds.Spread;

    /// <summary>By how many levels each task lags behind its share.</summary>
    private readonly Dictionary<TaskKinds, double> _due = Tasks.All.ToDictionary(static task => task, static _ => 0.0);

    private readonly Dictionary<StockedPart, int> _lastSurprise = [];

    private double _dueOpen;
    private bool _wasOpen;

    /// <summary>A task for a level on which the dealt one fails.</summary>
    /// <param name="turn">Lets them take turns.</param>
    public static TaskKinds SpareFor(int turn, TaskKinds taken)
        => s_spares.Where(task => !taken.HasFlag(task)).ToList() is { Count: > 0 } free ? free[turn % free.Count] : TaskKinds.None;

    /// <summary>Neighbours get no task in common. If the level before has a lead's task, the lead waits for its next turn.</summary>
    public IEnumerable<Plan> Deal(IReadOnlyList<Plan> plans)
    {
        var last = TaskKinds.None;
        foreach (var (place, plan) in plans.Index())
        {
            AddShares(plan.Slot);
            var next = place + 1 < plans.Count ? handMade(plans[place + 1].Slot) ?? TaskOf(plans[place + 1]) : TaskKinds.None;
            var dealt = handMade(plan.Slot) is { } tasks ? plan with { Tasks = tasks } : WithWalls(Deal(plan, last, next));
            foreach (var task in dealt.Tasks.Each())
                _due[task]--;
            last = dealt.Tasks;
            yield return dealt;
        }
    }

    /// <summary>Deals another task to a level that is not to be a fight after all. Call it once all levels have their tasks.</summary>
    /// <param name="beside">What its neighbours ask for.</param>
    /// <param name="twoAway">What the last but one and the next but one ask for: avoided where it can be helped.</param>
    public Plan DealAgain(Plan plan, TaskKinds beside, TaskKinds twoAway)
    {
        AddShares(plan.Slot);
        var taken = beside | AlwaysAlone;
        var dealt = Deal(plan, taken | twoAway, TaskKinds.None);
        if ((dealt.Tasks & ~NeverAlone) == 0)
            dealt = Deal(plan, taken, TaskKinds.None);
        foreach (var task in dealt.Tasks.Each())
            _due[task]--;
        return dealt with { IsOpen = plan.IsOpen && (dealt.Tasks & NeedsWalls) == 0 };
    }

    private void AddShares(Slot slot)
    {
        foreach (var (task, share) in s_shares)
            _due[task] += PlacesFor(task, slot.Known).Count > 0 ? share : 0;
    }

    private Plan Deal(Plan plan, TaskKinds last, TaskKinds next)
    {
        if (plan.Role == Role.Surprise && NextSurprise(plan.Slot, last | next) is { } surprise)
            return plan with { Lead = null, Surprise = surprise, Tasks = surprise.Tasks };
        var tasks = TaskOf(plan);
        if ((tasks & last) != 0)
            (plan, tasks) = (plan with { Lead = null }, TaskKinds.None);
        if (tasks == TaskKinds.None)
            tasks = MostDue(plan, tasks, last | next, least: double.MinValue);
        bool isAlone = plan.Role == Role.Show || (tasks & AlwaysAlone) != 0;
        if ((tasks & NeverAlone) != 0)
            tasks |= MostDue(plan, tasks, last | next | AlwaysAlone | NeverAlone, least: double.MinValue);
        else if (!isAlone)
            tasks |= MostDue(plan, tasks, last | next | AlwaysAlone, Overdue);
        return plan with { Tasks = tasks };
    }

    private Plan WithWalls(Plan plan)
    {
        _dueOpen += OpenShare;
        bool needsWalls = plan.Role is Role.Peak or Role.Finale
            || plan.Surprise?.Kind == PartKind.Wall
            || (plan.Tasks & NeedsWalls) != 0;
        _wasOpen = !_wasOpen && _dueOpen > 0 && !needsWalls;
        if (!_wasOpen)
            return plan;
        _dueOpen--;
        return plan with { IsOpen = true };
    }

    private TaskKinds TaskOf(Plan plan) => plan.Lead is { } lead ? stock.TaskOf(lead) : TaskKinds.None;

    /// <param name="tasks">Those that the level has already.</param>
    private TaskKinds MostDue(Plan plan, TaskKinds tasks, TaskKinds taken, double least) => Tasks.All
        .Where(task => ((tasks | taken) & task) == 0 && _due[task] >= least && HasRoomFor(plan, tasks | task))
        .OrderByDescending(task => _due[task]).FirstOrDefault();

    /// <summary>Each task and the lead can have a part of a kind of its own.</summary>
    private bool HasRoomFor(Plan plan, TaskKinds tasks)
    {
        var places = tasks.Each().Select(task => PlacesFor(task, plan.Slot.Known)).ToList();
        if (plan.Lead is { } lead && TaskOf(plan) == TaskKinds.None)
            places.Add([.. stock.Parts.Where(part => part.Main == lead).Select(static part => part.Kind)]);
        return Fit(places, []);

        static bool Fit(List<HashSet<PartKind>> places, PartKind[] taken)
            => taken.Length == places.Count || places[taken.Length].Except(taken).Any(kind => Fit(places, [.. taken, kind]));
    }

    /// <summary>The kinds of parts that can set a task.</summary>
    private HashSet<PartKind> PlacesFor(TaskKinds task, int known) => [.. stock.Parts
        .Where(part => part.Tasks == task && part.FirstLevel <= known && !part.IsSurprise).Select(static part => part.Kind)];

    /// <summary>The one that has been away longest.</summary>
    private StockedPart? NextSurprise(Slot slot, TaskKinds taken)
    {
        var next = stock.Parts.Where(part => part.IsSurprise && part.FirstLevel <= slot.Known && (part.Tasks & taken) == 0)
            .OrderBy(part => _lastSurprise.GetValueOrDefault(part)).FirstOrDefault();
        if (next is not null)
            _lastSurprise[next] = _lastSurprise.Count == 0 ? 1 : _lastSurprise.Values.Max() + 1;
        return next;
    }
}
