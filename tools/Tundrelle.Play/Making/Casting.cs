using Tundrelle.Engine;
using Tundrelle.Levels.Elements;
using Tundrelle.Levels.Parts;

namespace Tundrelle.Play.Making;

/// <summary>
/// Draws the parts of one board, at most one of each kind, from those that the levels around it leave free. Numbers are how often something
/// happens, from 0 to 1.
/// </summary>
internal sealed class Casting(Stock stock, Plan plan, Outline outline, Chance chance, Neighbourhood neighbours)
{
    /// <summary>What may stand beside a boss without being asked for.</summary>
    private const TaskKinds BesideBoss = TaskKinds.Walls | TaskKinds.Pieces | TaskKinds.Feed;

    /// <summary>Walls that were used once more than others come back later, unless chance is against it.</summary>
    private const double Wear = .7;

    /// <summary>How often a board leaves the colours of its candies to chance, unless the last one did.</summary>
    private const double Loose = .55;

    /// <summary>How often a figure with rooms has passages between them.</summary>
    private const double Passages = .8;

    private readonly TaskKinds _allowed = plan.Tasks switch
    {
        TaskKinds.None => ~TaskKinds.None,
        var tasks when tasks.HasFlag(TaskKinds.Boss) => tasks | BesideBoss,
        var tasks => tasks,
    };

    private readonly Dictionary<PartKind, StockedPart> _parts = [];

    private bool IsBare => plan.Role is Role.Show or Role.Rest;

    /// <param name="wanted">A part that must be there, or null.</param>
    public IReadOnlyCollection<StockedPart> Draw(StockedPart? wanted)
    {
        Add(wanted);
        if (outline.HasOpenRooms || outline.Rooms.Count > 1 && Happens(Passages))
            Add(Any(PartKind.Twist, static part => part.Part.JoinsRooms));
        Add(plan.Surprise ?? plan.Fight ?? (plan.Role == Role.Surprise ? AnyOf(static _ => true, isSurprise: true) : null));
        if (plan.Lead is { } lead && (plan.Role is Role.Show or Role.Grow || Happens(.6)))
            Add(AnyOf(part => part.Elements.Contains(lead)));
        foreach (var task in plan.Tasks.Each().Where(task => !_parts.Values.Any(part => part.Tasks.HasFlag(task))))
            Add(AnyOf(part => part.Tasks.HasFlag(task) && !Has(part.Kind)));
        foreach (var part in plan.Standing.Where(_ => Happens(.65)))
            Add(Suits(part) ? part : AnyOf(other => other.Kind == part.Kind && other.Main == part.Main));
        AddSurroundings();
        if (!_parts.Values.Any(static part => part.Part.Asks))
            Add(Any(PartKind.Order));
        AddPicture();
        return _parts.Values;
    }

    private void AddSurroundings()
    {
        bool followsFigure = !outline.IsPlain && Happens(.85);
        Add(Any(PartKind.Terrain, part => !followsFigure || part.Part.FollowsOutline));
        if (Happens(plan.Role == Role.Twist ? .8 : IsBare ? 0 : .2))
            Add(Any(PartKind.Twist));
        AddWall();
        // A board needs something to see besides jelly.
        bool hasOnlyFrame = _parts.GetValueOrDefault(PartKind.Terrain)?.Part.IsFrame == true;
        if (!Has(PartKind.Prize) && (!Has(PartKind.Wall) || hasOnlyFrame || Happens(.7)))
            Add(AnyOf(static part => part.Kind == PartKind.Prize));
        if (Happens(.5))
            Add(Any(PartKind.Ground));
        if (Happens(plan.Role == Role.Rest ? .8 : .25))
            Add(Any(PartKind.Gift));
    }

    /// <summary>Adds a part with walls of the kind used least.</summary>
    private void AddWall()
    {
        var walls = stock.Of(PartKind.Wall, plan.Slot.Known).Where(Suits).GroupBy(static part => part.Main);
        if (walls.MinBy(kind => Wear * neighbours.TimesOf(kind.Key) + chance.Fraction()) is { } rarest)
            Add(chance.Pick(rarest.ToList()));
    }

    /// <summary>Adds what the colours of the candies show. Wire hides behind them, so they must show where it is.</summary>
    private void AddPicture()
    {
        bool hasVisibleWall = _parts.GetValueOrDefault(PartKind.Wall) is not { Main.Name: "wire" };
        bool isLoose = hasVisibleWall && Happens(Loose);
        var loose = isLoose ? Any(PartKind.Picture, static part => part.Part.IsLoose) : null;
        Add(loose ?? Any(PartKind.Picture, part => !part.Part.IsLoose && (hasVisibleWall || part.Part.ShowsTerrain)));
    }

    private bool Happens(double often) => chance.Fraction() < often;

    private bool Has(PartKind kind) => _parts.ContainsKey(kind);

    /// <summary>Adds a part, unless there is one of its kind or the board would have too many elements.</summary>
    private void Add(StockedPart? part)
    {
        if (part is null)
            return;
        int elements = _parts.Values.Append(part).SelectMany(static other => other.Elements).Distinct().Count();
        if (elements <= LevelFacts.MostElements)
            _parts.TryAdd(part.Kind, part);
    }

    private StockedPart? Any(PartKind kind, Func<StockedPart, bool>? fits = null)
        => stock.Any(kind, plan.Slot.Known, chance, part => Suits(part) && fits?.Invoke(part) != false);

    /// <summary>Draws an element first, then one of its parts: many kinds of birds do not make more levels with birds.</summary>
    private StockedPart? AnyOf(Func<StockedPart, bool> fits, bool isSurprise = false)
    {
        var found = stock.Parts.Where(part => part.IsSurprise == isSurprise && part.FirstLevel <= plan.Slot.Known)
            .Where(part => Suits(part) && fits(part)).GroupBy(static part => part.Main).ToList();
        return found.Count > 0 ? chance.Pick(chance.Pick(found).ToList()) : null;
    }

    private bool Suits(StockedPart part) => SuitsOutline(part.Part)
        && SuitsTasks(part)
        && !(plan.IsOpen && part.Kind == PartKind.Wall)
        && neighbours.Allows(part);

    /// <summary>Some parts need matching sides. Passages need rooms, and thin walls rooms that touch.</summary>
    private bool SuitsOutline(Part part)
    {
        bool hasLikeSides = outline.IsSymmetric || outline.HasEvenRooms;
        bool canBeJoined = outline.Rooms.Count > 1 && part.HasFence == outline.HasOpenRooms;
        return (hasLikeSides || !part.IsMirrored) && (canBeJoined || !part.JoinsRooms);
    }

    /// <summary>A part may ask for nothing that the plan leaves out, and for nothing at all beside a surprise.</summary>
    private bool SuitsTasks(StockedPart part)
        => (part.Tasks & ~_allowed) == 0 && !(part.Part.Asks && _parts.Values.Any(static other => other.IsSurprise));
}
