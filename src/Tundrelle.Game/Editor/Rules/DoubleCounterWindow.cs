using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Grid;
using Tundrelle.Game.Editor.Lists;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Editor.Windows;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Rules;

/// <summary>The colour and the count of the candy that a double counter releases.</summary>
public sealed class DoubleCounterWindow : ChanceWindow<DoubleCounterColor>
{
    public override string Title => "Double Counter";

    public override int Order => 40;

    public override Icon Icon => BoardIcons.Candy(CandyIds.DoubleCounter);

    public override string Hint => "The colour and count of the candy that it releases.";

    public override IEnumerable<string> Elements => ["ColorToDisplayDC", "ColorNoDC", "ColorProbDC", "ColorCountDC"];

    protected override WeightedList<DoubleCounterColor> Chances => field ??= new(
        this, "Double counter colours", ListRows.Colors,
        LevelValue.Colors.Then(static odds => odds.DoubleCounters, static (odds, list) => odds with { DoubleCounters = list }),
        static item => new(item.Color, item.Percent), static (item, percent) => item with { Percent = (int)percent },
        static color => new(color, WeightedId.Unset, 0))
    {
        Switch = "Candy Color Probability",
        IsNeeded = CounterNeed.DoubleCounter.IsIn,
        NeededBy = "double counter",
        Sum = SumRule.Any,
        Extra = ("Count", DrawCount),
    };

    private void DrawCount(Gui gui, DoubleCounterColor item) => Field(
        gui, "#Count", item.Count, Syntax.Number(whenEmpty: 0), count => Chances.Change(item.Color, old => old with { Count = count }), maxLength: 2, width: 44);
}
