using Tundrelle.Game.Board.Gravity.Top;
using Tundrelle.Game.Board.Match;

namespace Tundrelle.Game.Board.Elements.TopSpecials;

/// <summary>Specials, and bunches of candies of one colour, that a level lets fall in from the top.</summary>
internal sealed class TopSpecialsElement : Element
{
    private const int FirstBunch = 80;

    public override IEnumerable<TopKind> TopKinds =>
    [
        new(0), new(5), new(6), new(7), new(9),
        new(11, TopRule.Several), .. Range(34, 37, TopRule.Several),
        .. InAllColors(FirstBunch, TopRule.Bunch),
    ];

    public override void Enter(TopArrival arrival, int kind)
    {
        if (kind >= FirstBunch)
            Board.changeCandyColor(arrival.Candy, kind - FirstBunch + 1);
        else
            Board.Start(Board.AddPowerEffectToCandy(arrival.Cell, SpecialOf(kind), generatedByMove: false));
    }

    private static SpecialType SpecialOf(int kind) => kind switch
    {
        0 or 11 => SpecialType.ColorBomb,
        5 or 34 => SpecialType.StripeSide,
        6 or 35 => SpecialType.StripeUp,
        7 or 36 => SpecialType.Wrapped,
        _ => SpecialType.Plus,
    };
}
