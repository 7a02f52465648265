using Tundrelle.Game.Board.Elements;
using static Tundrelle.Game.Board.Cells.CandyKind;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Cells;

/// <summary>The traits of plain candies and specials, and of board objects as their elements name them.</summary>
public static class KindTraits
{
    private const Trait AsStripe = Swaps | Clicks | Fires | Matches | Taken | TakenByColor | TakenByBombs | Hinted | Power | FiresAtEnd | Exchanged;

    private static readonly Trait[] s_traits = MakeTable();

    /// <summary>Does this kind have the trait, or one of several?</summary>
    public static bool Has(this CandyKind kind, Trait trait) => (s_traits[(int)kind] & trait) != 0;

    private static Trait[] MakeTable()
    {
        Trait[] table = [.. Enum.GetValues<CandyKind>().Select(Of)];
        foreach (var (kind, traits) in Catalogue.All.SelectMany(static element => element.Traits))
            table[(int)kind] = traits;
        return table;
    }

    private static Trait Of(CandyKind kind) => kind switch
    {
        Plain => AsCandy | BesideBomb | Gathers,
        StripeUp or StripeSide or Wrapped => AsStripe,
        Plus => AsStripe | SeeksMatches,
        Cross => Swaps | Clicks | Fires | Matches | Taken | TakenByColor | TakenByBombs | Exchanged,
        ColorBomb => Swaps | Clicks | Matches | Taken | TakenByColor | TakenByBombs | HintGives | Power | FiresAtEnd | Exchanged,
        FreezeBlast => Swaps | Fires | Taken | TakenByBombs | Power | FiresAtEnd | HammerProof | StopsMonsters,
        Special => Swaps | Clicks | HintGives | Power | HammerProof | Exchanged,
        PlusPower => HammerProof | PassedByMonsters,
        _ => None,
    };
}
