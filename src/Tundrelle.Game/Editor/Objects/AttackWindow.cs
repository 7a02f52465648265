using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Lists;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Editor.Windows;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Objects;

/// <summary>How and when a boss attacks, and what hurts it.</summary>
/// <param name="intervalLength">How many characters the interval's field takes.</param>
public abstract class AttackWindow(BossKind boss, int intervalLength) : EditorWindow
{
    protected const string AttacksName = "Attacks";
    protected const string AttacksSwitch = "Boss Attack Probablity";

    private const int ColorCount = 2;

    private static readonly Syntax<IReadOnlyList<int>> s_intervals = Syntax.Numbers("2,5 (after move 2, then every 5th move)", min: -1);

    private static readonly RocketHealth[] s_rockets =
    [
        new("2 x 2", 5, static () => Icon.Of("rockets/rocket-small"),
            LevelValue.Bosses.Then(static rules => rules.SmallRocketHealth, static (rules, health) => rules with { SmallRocketHealth = health })),
        new("3 x 3", 8, static () => Icon.Of("rockets/rocket-big"),
            LevelValue.Bosses.Then(static rules => rules.LargeRocketHealth, static (rules, health) => rules with { LargeRocketHealth = health })),
    ];

    private sealed record RocketHealth(string Label, int Usual, Func<Icon> Icon, LevelValue<int?> Value);

    public override string Title => $"{boss.Name} Attacks Prob.";

    public override IEnumerable<string> OpenedFrom => [boss.Title];

    public override Icon Icon => Icon.Of("boss/boss_pow");

    public override string Hint => boss.StateIn(Level);

    protected LevelValue<IReadOnlyList<WeightedId>> AttackChances
        => boss.Settings.Then(static some => some.Attacks, static (some, attacks) => some with { Attacks = attacks });

    protected abstract WeightedList Attacks { get; }

    private LevelValue<IReadOnlyList<int>> Intervals
        => boss.Settings.Then(static some => some.AttackIntervals, static (some, intervals) => some with { AttackIntervals = intervals });

    private KindList<WeightedId> Colors => field ??= new(
        this, "Colors", ListRows.Colors, boss.Settings.Then(static some => some.Colors, static (some, colors) => some with { Colors = colors }),
        static color => color.Id, static color => new(color, ColorCount))
    {
        Switch = "Boss Health Reduce Count",
    };

    public override IEnumerable<Problem> Problems(LevelDocument level)
    {
        foreach (var problem in Attacks.Problems(level))
            yield return problem;
        if (boss.IsIn(level) && Attacks.Value.Get(level).Count > 0 && Intervals.Get(level) is [] or [0, ..])
            yield return new(Severity.Warning, $"{boss.Name} never attacks: the attack interval is 0.");

        // The game reads one list of attacks and one of colours, whichever boss fights.
        var other = BossKind.Both.Single(some => some != boss);
        var (own, used) = (boss.Settings.Get(level), level.Bosses);
        if (other.IsIn(level) && own.Attacks.Count > 0 && used.Attacks == own.Attacks)
            yield return new(Severity.Warning, $"{other.Name} would use these attacks of the {boss.Name}.");
        if (other.IsIn(level) && own.Colors.Count > 0 && used.Colors == own.Colors)
            yield return new(Severity.Warning, $"{other.Name} would be hurt by these colours of the {boss.Name}.");
    }

    public override LevelDocument LeaveOut(LevelDocument level) => Intervals.LeaveOutUnless(boss.IsIn, Attacks.LeaveOut(level), Draft.Original);

    protected override void Draw(Gui gui)
    {
        gui.Row(() => Colors.DrawSwitch(gui));
        if (Colors.IsOn)
            gui.Scope(Colors.Name, () => gui.Row(() => DrawColors(gui)));
        gui.Row(() => DrawRockets(gui));
        gui.Row(() =>
        {
            Attacks.DrawSwitch(gui);
            DrawSum(gui);
        });
        if (!Attacks.IsOn)
            return;
        Field(gui, "Attack interval", Intervals, s_intervals, intervalLength, width: 90);
        DrawAttacks(gui);
    }

    protected virtual void DrawSum(Gui gui) => Attacks.DrawSum(gui);

    protected virtual void DrawAttacks(Gui gui) => Attacks.DrawRows(gui);

    private void DrawColors(Gui gui)
    {
        foreach (var row in ListRows.Colors)
        {
            float[] counts = [.. Colors.Items.Where(color => color.Id == row.Id).Select(static color => color.Percent)];
            if (gui.Toggle(row.Label, counts.Length > 0, row.Icon!()))
                Colors.Toggle(row.Id);
            if (counts is [not WeightedId.Unset and var count, ..])
                gui.Text($"{count}", Tone.Good);
        }
    }

    private void DrawRockets(Gui gui)
    {
        gui.Text("Rocket health");
        foreach (var (label, usual, icon, value) in s_rockets)
        {
            if (gui.Toggle(label, value.Get(Level) is not null, icon()))
                Draft.Set(level => value.Set(level, value.Get(level) is null ? usual : null));
            if (value.Get(Level) is { } health)
                gui.Text($"{health}", Tone.Good);
        }
    }
}
