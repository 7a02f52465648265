using static Tundrelle.Game.Board.Cells.CandyKind;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Cells;

/// <summary>The traits of all kinds of candies and board objects. A new object begins with its line here.</summary>
internal static class KindTraits
{
    /// <summary>What a plain candy does, and many objects with it.</summary>
    private const Trait AsCandy = Swaps | Clicks | Matches | SeeksMatches | LetsFire | Taken | TakenByColor | TakenByBombs
        | HintMoves | HintGives | HintJoins;

    private const Trait AsStripe = Swaps | Clicks | Fires | Matches | Taken | TakenByColor | TakenByBombs
        | HintMoves | HintGives | HintJoins | Power | FiresAtEnd;

    private static readonly Trait[] s_traits = [.. Enum.GetValues<CandyKind>().Select(Of)];

    /// <summary>Does this kind have the trait, or one of several?</summary>
    public static bool Has(this CandyKind kind, Trait trait) => (s_traits[(int)kind] & trait) != 0;

    private static Trait Of(CandyKind kind) => kind switch
    {
        Plain or CountdownBomb or TimeAdd or MovesAdd => AsCandy | BesideBomb,
        StripeUp or StripeSide or Wrapped => AsStripe,
        Plus => AsStripe | SeeksMatches,
        Cross => Swaps | Clicks | Fires | Matches | Taken | TakenByColor | TakenByBombs,
        ColorBomb => Swaps | Clicks | Matches | Taken | TakenByColor | TakenByBombs | HintGives | Power | FiresAtEnd,
        FreezeBlast => Swaps | Taken | TakenByBombs | Power | FiresAtEnd,
        Special => Swaps | Clicks | HintGives | Power,
        Pretzel or Ghost => AsCandy,
        Key => AsCandy | StaysPlain,
        WaterDrop or Doughnut => Swaps | Matches | SeeksMatches | LetsFire | Taken | TakenByColor | HintMoves | HintGives | HintJoins,
        Mystery => Swaps | Matches | SeeksMatches | Taken | TakenByBombs | HintMoves | HintGives | HintJoins,
        Counter => Swaps | Clicks | Matches | SeeksMatches | HintMoves | HintGives | HintJoins,
        SurprisePower => Swaps | Clicks | Matches | SeeksMatches | LetsFire | StaysPlain | HintMoves | HintGives | HintJoins,
        OpenFlower => Swaps | Clicks | Matches | SeeksMatches | LetsFire | HintMoves | HintGives | HintJoins,
        Flower => Swaps | Matches | SeeksMatches | LetsFire | HintMoves | HintGives | HintJoins,
        ObjectA => Swaps | Clicks | Matches | SeeksMatches | LetsFire,
        PartyPack => Swaps | Clicks | Matches | LetsFire | Taken | TakenByColor | HintGives,
        Licorice => Swaps | Clicks | LetsFire | Taken | TakenByColor | TakenByBombs | HintGives,
        Egg => Swaps | Clicks | SeeksMatches | LetsFire | Taken | HintGives,
        Ingredient => Swaps | Clicks | SeeksMatches | LetsFire | HintGives,
        ColorBlast => Swaps | Clicks | LetsFire | StaysPlain | HintGives,
        DoubleCounter => Swaps | LetsFire | Taken | TakenByColor | HintGives,
        Fridge => Swaps | LetsFire | Taken | TakenByBombs | HintGives,
        OpenCloseCage => Swaps | LetsFire | Taken | HintGives,
        PowerBlast => Swaps | LetsFire | Taken | TakenByBombs,
        CandyKind.Lock => Swaps | StaysPlain | StopsFalls | StopsSlides,
        Fixed => Swaps | LetsFire | StopsFalls | StopsSlides,
        PowerCharger => StopsFalls | StopsSlides,
        Bug => Taken | StopsFalls | StopsSlides,
        Mine => Taken | StopsFalls | StopsSlides | Heavy,
        ObjectB => Matches | Taken | TakenByColor | TakenByBombs | StopsFalls,
        ObjectD => Taken | StopsFalls,
        CandyBag => Swaps | Matches | SeeksMatches | StaysPlain | FallenPast | HintMoves | HintGives | HintJoins,
        MovingObject => Swaps | Matches | SeeksMatches | FallenPast | HintMoves | HintGives | HintJoins,
        IceCream => Matches | FallenPast | HintJoins,
        IceCreamFiller => Clicks | FallenPast | Heavy,
        ColorDiamond => FallenPast | Heavy,
        Star or Butterfly => FallenPast,
        _ => None,
    };
}
