using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Grid;
using Tundrelle.Game.Editor.Lists;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Editor.Windows;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Rules;

/// <summary>The powers that a party pack opens to.</summary>
public sealed class PartyPackWindow : ChanceWindow<WeightedId>
{
    /// <summary>In a party pack's list the plus candy is 9, and 10 adds moves.</summary>
    private static readonly ListRow[] s_powers =
        [.. ListRows.Powers.Take(4), ListRows.Powers[^1] with { Id = 9 }, ListRows.OfCandy(10, "Move Add", CandyIds.AddedMoves)];

    public override string Title => "Partypack";

    public override IEnumerable<string> OpenedFrom => [CandyWindow.Name];

    public override int Order => 5;

    public override Icon Icon => BoardIcons.Candy(CandyIds.PartyPack);

    public override string Hint => "The powers that a party pack opens to.";

    public override IEnumerable<string> Elements => ["SurprisePower"];

    protected override WeightedList<WeightedId> Chances => field ??= new WeightedList(
        this, "Power", s_powers, LevelValue.Prizes.Then(static prizes => prizes.Surprise, static (prizes, list) => prizes with { Surprise = list }))
    {
        IsNeeded = CounterNeed.PartyPack.IsIn,
        NeededBy = "party pack",
    };
}
