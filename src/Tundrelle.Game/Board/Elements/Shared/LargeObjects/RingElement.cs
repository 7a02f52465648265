using Tundrelle.Engine.Binding;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.Shared.LargeObjects;

/// <summary>What ice cakes and big bombs share; level files call both rings. They collect removed candies by colour, from the whole board.</summary>
public abstract class RingElement : LargeElement<RingggManager>
{
    /// <summary>The side of their templates, in cells.</summary>
    protected const int ViewSide = 3;

    protected const int CakeOrder = 33;

    private const int Shapes = 2;
    private const float FirstFlightSeconds = 0.3f;
    private const float FlightStep = 0.1f;

    /// <summary>Each flight in a cascade step takes a little longer than the last, starting again after this many.</summary>
    private const int FlightSteps = 12;

    private int _flights;
    private bool _mayCheer;

    protected abstract LevelGoal Order { get; }

    /// <summary>The element of the level file that holds their sizes.</summary>
    protected abstract string SizeElement { get; }

    public static Footprint FootprintOf(Placement place)
        => place.Rows.IsShape ? Footprint.Rectangle(place.Anchor, place.Rows.Number + 1, place.Rows.Number + 1) : Footprint.Rectangle(place);

    public override bool IsIn(LevelDocument level) => RingsOf(level).Count > 0;

    public override int? SupplyIn(LevelDocument level) => RingsOf(level).Count;

    public override void Check(LevelDocument level, string file)
    {
        if (RingsOf(level).FirstOrDefault(static ring => ring.Place.Rows is { IsShape: true, Number: < 1 or > Shapes }) is { } odd)
            throw new LevelDocumentException(file, SizeElement, 0, 0, $"{odd.Place.Rows} is no shape: 101 is 2 x 2 cells, 102 is 3 x 3");
    }

    public override void Begin()
    {
        base.Begin();
        Board.Counters.Count(Order, Standing.Count(static ring => ring.IsReady));
    }

    public override void BeginMove() => _mayCheer = true;

    public override void BeginPass() => _flights = 0;

    public override bool Wants(int color) => Board.Goals.IsOpen(Order) && Neediest(color) is not null;

    /// <summary>The open rings by size, each with its number and their open parts: "Big_1_4, Small_2_5".</summary>
    public override string? DescribeRemains(LevelGoal goal) => goal != Order ? null : string.Join(", ",
        from ring in Standing
        where !ring.IsReady
        group ring.notCompletedBalloons() by ring.IsBig ? "Big" : "Small" into parts
        orderby parts.Key
        select $"{parts.Key}_{parts.Count()}_{parts.Sum()}");

    /// <summary>Each unit goes to the ring that needs the fewest of its colour.</summary>
    public void Feed(Meal meal)
    {
        int color = meal.Candy.Color;
        for (int unit = 0; unit < meal.Units && Neediest(color) is { } ring; unit++)
        {
            int part = ring.updateColorCountInRing(color);
            CountIfComplete(ring);
            float seconds = FirstFlightSeconds + FlightStep * (_flights++ % FlightSteps);
            if (ring.View?.Get<RingView>() is { } view)
                Board.Flights.To(Board.Flights.Copy(Candy.PictureOf(color), meal.Candy.Object.Position), view.PlaceOf(part), seconds, bend: 0.4f);
            Board.Pending.After(seconds, () => TakeIn(ring, part));
        }
    }

    /// <summary>Names each colour once for every ring that needs it, unless another element has named any.</summary>
    public void WishColors(List<int> wishes)
    {
        if (wishes.Count == 0 && Board.Goals.IsOpen(Order))
            wishes.AddRange(Standing.SelectMany(static ring => Range(1, Candy.Colors).Where(color => ring.colorCountInRing(color) > 0)));
    }

    /// <summary>Some random rings for a soak run.</summary>
    protected static Ring[] AnyRings(LevelGrid grid, Chance chance) =>
    [
        .. from place in AnyPlaces(grid, chance, Shapes)
           select new Ring(place, [.. Range(1, chance.Range(1, 7)).Select(_ => new RingPiece(chance.Range(1, 5), chance.Range(0, 9)))]),
    ];

    protected static int BonusOf(RingggManager ring) => ring.IsBig ? 5000 : 2500;

    protected abstract IReadOnlyList<Ring> RingsOf(LevelDocument level);

    protected override IEnumerable<RingggManager> Read() => RingsOf(Level).Select(static ring => new RingggManager(FootprintOf(ring.Place), ring.Pieces));

    protected override Cover MakeCover(RingggManager item) => new LargeCover(() => Hammer(item));

    /// <summary>Makes a template with a <see cref="RingView"/>.</summary>
    protected SceneObject SpawnRing(RingggManager ring, [NamesContent(ContentKind.Template)] string template)
    {
        var view = Spawn(ring, template, ViewSide, ViewSide);
        view.Get<RingView>()!.Fill(Board, ring);
        return view;
    }

    private RingggManager? Neediest(int color)
    {
        var (neediest, fewest) = ((RingggManager?)null, int.MaxValue);
        foreach (var ring in Standing)
        {
            if (ring.colorCountInRing(color) is var count and > 0 && count < fewest)
                (neediest, fewest) = (ring, count);
        }
        return neediest;
    }

    private void Hammer(RingggManager ring)
    {
        if (ring.updateColorCountInRing() is not (var part and >= 0))
            return;
        CountIfComplete(ring);
        ShowCountDown(ring, part);
    }

    private void CountIfComplete(RingggManager ring)
    {
        if (ring.IsReady)
            Board.Counters.Count(Order);
    }

    /// <summary>A candy arrives. Its points depend on the level's orders, not on the kind of ring.</summary>
    private void TakeIn(RingggManager ring, int part)
    {
        Board.AddScore(Level.Objectives.Asks(LevelGoal.Order(CakeOrder)) ? 10 : 20);
        Board.Flights.PlayHit();
        ShowCountDown(ring, part);
    }

    private void ShowCountDown(RingggManager ring, int part)
    {
        if (ring.View?.Get<RingView>()?.CountDown(part) != true || !_mayCheer)
            return;
        _mayCheer = false;
        Board.Hud.CheerMascot();
    }
}
