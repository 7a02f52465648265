using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Grid;
using Tundrelle.Game.Editor.Lists;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Editor.Windows;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Rules;

/// <summary>The colours of the ice creams that fillers make.</summary>
public sealed class YogurtWindow : ChanceWindow<WeightedId>
{
    private static readonly ListRow[] s_rows = [.. ListRows.Colors.Select(static row => row with { Icon = () => ListRows.IceCream(row.Id) })];

    public override string Title => "Yogurt";

    public override int Order => 30;

    public override Icon Icon => BoardIcons.Candy(CandyIds.Filler);

    public override string Hint => "The colours of the ice creams. Empty fields share the rest.";

    public override IEnumerable<string> Elements => ["IceCreamList"];

    protected override WeightedList<WeightedId> Chances => field ??= new WeightedList(
        this, "Yogurt colours", s_rows, LevelValue.Colors.Then(static odds => odds.IceCreams, static (odds, list) => odds with { IceCreams = list }))
    {
        Switch = "Yogurt Probability",
        IsNeeded = CounterNeed.Filler.IsIn,
        NeededBy = "filler",
        Sum = SumRule.HundredOrOpen,
    };
}
