using Tundrelle.Game.Board.Elements.Yeti;
using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Lists;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Editor.Rules;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Objects;

/// <summary>The yeti freezes lines or throws small yetis. In the list of attacks, their number takes the place of a chance.</summary>
public sealed class YetiAttackWindow() : AttackWindow(BossKind.Yeti, intervalLength: 100)
{
    private const int SmallYeti = (int)Snowball.SmallYeti;
    private const string SmallYetiLabel = "Small Yeti";
    private const int UsualMoves = 5;

    private static readonly ListRow[] s_rows =
    [
        new((int)Snowball.Cross, "Both Sides", static () => Icon.Of("snow/snow0Layer")) { Note = "freezes a row and a column" },
        new((int)Snowball.Row, "Horizontal", static () => Icon.Of("snow/snow2LayerH")) { Note = "freezes a row" },
        new((int)Snowball.Column, "Vertical", static () => Icon.Of("snow/snow2LayerV")) { Note = "freezes a column" },
    ];

    private static readonly LevelValue<IReadOnlyList<int>> s_moves
        = LevelValue.Bosses.Then(static rules => rules.SmallYetiMoves, static (rules, moves) => rules with { SmallYetiMoves = moves });

    private static readonly LevelValue<float?> s_damage
        = LevelValue.Bosses.Then(static rules => rules.YetiHealthToReduce, static (rules, damage) => rules with { YetiHealthToReduce = damage });

    private static readonly Syntax<IReadOnlyList<int>> s_intervals = Syntax.Numbers("3,5 (one for each small yeti)", min: 1);
    private static readonly Syntax<IReadOnlyList<int>> s_intervalsOrNone = s_intervals with { Parse = static text => text.Trim() == "0" ? [] : s_intervals.Parse(text) };

    public override IEnumerable<string> Elements => ["BossAttackInterval2", "boss2AttacksList", "ColorToDisplayForBoss2", "smallYeti"];

    protected override WeightedList Attacks => field ??= new(this, AttacksName, s_rows, AttackChances, static kind => kind == SmallYeti ? 1 : WeightedId.Unset)
    {
        Switch = AttacksSwitch,
        MayBeEmpty = true,
        Sum = SumRule.Any,
        NameOfOther = static _ => SmallYetiLabel,
    };

    public override IEnumerable<Problem> Problems(LevelDocument level) => HasSmallYetis(level) && level.Bosses.Yeti.Attacks[0].Id != SmallYeti
        ? [.. base.Problems(level), new(Severity.Warning, "With Small Yeti he makes no other attack, and the first Prob is taken as their count.")]
        : base.Problems(level);

    public override LevelDocument ApplyDefaults(LevelDocument level)
    {
        if (!HasSmallYetis(level) || !Draft.IsEdited(static some => (some.Bosses.Yeti.Attacks, some.Bosses.SmallYetiMoves)))
            return level;
        level = s_damage.Set(level, s_damage.Get(level) ?? 0);
        return s_moves.Get(level) is [] ? s_moves.Set(level, [UsualMoves]) : level;
    }

    public override LevelDocument LeaveOut(LevelDocument level)
    {
        level = s_moves.LeaveOutUnless(HasSmallYetis, base.LeaveOut(level), Draft.Original);
        return s_damage.LeaveOutUnless(HasSmallYetis, level, Draft.Original);
    }

    protected override void DrawSum(Gui gui)
    {
        if (!HasSmallYetis(Level))
            base.DrawSum(gui);
    }

    protected override void DrawAttacks(Gui gui)
    {
        base.DrawAttacks(gui);
        if (gui.Toggle(SmallYetiLabel, HasSmallYetis(Level), Icon.Of("Game-Objectives/yati-objective-image")))
            Attacks.Toggle(SmallYeti);
        if (!HasSmallYetis(Level))
            return;
        gui.Row(() =>
        {
            Field(gui, "Count", (int)Attacks.Items.First(static attack => attack.Id == SmallYeti).Percent, RuleSyntax.CountOr(1),
                count => Attacks.Change(SmallYeti, old => old with { Percent = count }), maxLength: 3, width: 44);
            Field(gui, "Move Interval", s_moves, s_intervalsOrNone, width: 90);
        });
    }

    private static bool HasSmallYetis(LevelDocument level) => level.Bosses.Yeti.Attacks.Any(static attack => attack.Id == SmallYeti);
}
