using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Grid;
using Tundrelle.Game.Editor.Lists;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Editor.Windows;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Rules;

/// <summary>What falls in from the top besides plain candies.</summary>
public sealed class FromTopWindow : EditorWindow
{
    public override string Title => "From Top";

    public override IEnumerable<string> OpenedFrom => [CandyWindow.Name];

    public override int Order => 10;

    public override Icon Icon => BoardIcons.Candy(CandyIds.ColorBomb);

    public override string Hint => "Count is how many come in all. Intervals and counters are used in turn; the last repeats.";

    public override IEnumerable<string> Elements => ["FromTop"];

    public override bool AwaitsDefaults => IsOnButEmpty(Level);

    /// <summary>Ice bags are among the entries, but their rows are in the <see cref="DiamondWindow"/>.</summary>
    internal KindList<TopEntry> Entries => field ??= new(
        this, "Kinds", TopRows.All, new(static level => level.TopEntries, static (level, entries) => level with { TopEntries = entries }),
        static entry => entry.Kind, TopRows.Fresh)
    {
        Switch = "From Top",
        NameOfOther = DiamondWindow.NameOfTopKind,
    };

    public override IEnumerable<Problem> Problems(LevelDocument level)
        => IsOnButEmpty(level) ? [new(Severity.Warning, "From Top is on, but nothing is chosen: three rainbows will be saved.")] : [];

    public override LevelDocument ApplyDefaults(LevelDocument level) => IsOnButEmpty(level) ? level with { TopEntries = [TopRows.Fresh(0)] } : level;

    protected override void Draw(Gui gui)
    {
        gui.Scope("Switch", () => Entries.DrawSwitch(gui));
        Entries.DrawRows(gui, ["Count", "Interval", "Counter"], (_, entry) => DrawEntry(gui, entry));
    }

    private bool IsOnButEmpty(LevelDocument level) => Entries.IsOn && level.TopEntries.Count == 0;

    private void DrawEntry(Gui gui, TopEntry entry)
    {
        Field(gui, "#Count", entry.Count, RuleSyntax.CountOr(TopRows.UsualCount),
            count => Entries.Change(entry.Kind, old => old with { Count = count }), maxLength: 3, width: 44);
        Field(gui, entry.Kind == TopRows.DropByCascade ? "AutoMatch" : "#Interval", entry.Intervals, RuleSyntax.SeriesOr(TopRows.UsualInterval, "3/5"),
            intervals => Entries.Change(entry.Kind, old => old with { Intervals = intervals }), maxLength: 93, width: 58);
        if (TopRows.HasCounterField(entry))
        {
            Field(gui, "#Counters", entry.Counters, RuleSyntax.SeriesOr(TopRows.UsualCounter(entry.Kind), "2/4"),
                counters => Entries.Change(entry.Kind, old => old with { Counters = counters }), maxLength: 93, width: 58);
        }
    }
}
