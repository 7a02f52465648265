using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Grid;
using Tundrelle.Game.Editor.Lists;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Editor.Windows;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Rules;

/// <summary>The count and the power of each charger on the board.</summary>
public sealed class PowerChargerWindow : EditorWindow
{
    private const int BlueCharger = 167;

    private static readonly LevelValue<IReadOnlyList<int>> s_counts
        = LevelValue.Counters.Then(static counters => counters.PowerChargers, static (counters, list) => counters with { PowerChargers = list });

    private static readonly LevelValue<IReadOnlyList<int>> s_powers
        = LevelValue.Counters.Then(static counters => counters.PowerChargerPowers, static (counters, list) => counters with { PowerChargerPowers = list });

    /// <summary>A charger holds no colour bomb, and its 4 is the plus candy.</summary>
    private static readonly ListRow[] s_legend = [.. ListRows.Powers.Take(3), ListRows.Powers[^1] with { Id = 4 }];

    public override string Title => "PowerCharger";

    public override IEnumerable<string> OpenedFrom => [Titles.Extras];

    public override int Order => 80;

    public override Icon Icon => BoardIcons.Candy(BlueCharger);

    public override string Hint => "One count and one power for each charger, in board order.";

    public override IEnumerable<string> Elements => ["powerCharger"];

    public override void Mark(GridMarks marks) => marks.NumberColored(Level.Grid, BlueCharger);

    protected override void Draw(Gui gui)
    {
        gui.Text("Object Counter");
        Field(gui, "#Object Counter", s_counts, Syntax.Numbers("5,8,3"), maxLength: 99, width: 260);
        gui.Text("Power Inside");
        Field(gui, "#Power Inside", s_powers, Syntax.Numbers("1,4,2", 1, s_legend.Length), maxLength: 99, width: 260);
        gui.Heading("Power Ids");
        gui.Table("Power Ids", ["", "", ""], s_legend, static power => power.Name, power =>
        {
            gui.Text($"{power.Id}");
            gui.Picture(power.Icon!());
            gui.Text(power.Label, Tone.Faint);
        });
        if (gui.Button("Reset", ButtonLook.Danger))
        {
            Draft.Forget($"{Title}/");
            Draft.Set(static level => s_counts.Clear(s_powers.Clear(level)));
        }
    }
}
