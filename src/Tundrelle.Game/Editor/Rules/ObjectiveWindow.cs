using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Grid;
using Tundrelle.Game.Editor.Lists;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Editor.Windows;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Reading;

namespace Tundrelle.Game.Editor.Rules;

/// <summary>What the level asks of the player, and the targets that go with it.</summary>
public sealed class ObjectiveWindow : EditorWindow
{
    private static readonly LevelValue<int?> s_score = Goal(static g => g.TargetScore, static (g, n) => g with { TargetScore = n });
    private static readonly LevelValue<int?> s_ingredients = Goal(static g => g.Ingredients, static (g, n) => g with { Ingredients = n });
    private static readonly LevelValue<int?> s_dolls = Goal(static g => g.SpecialObjects, static (g, n) => g with { SpecialObjects = n });
    private static readonly LevelValue<IReadOnlyList<int>> s_entries = Goal(static g => g.IngredientEntries, static (g, n) => g with { IngredientEntries = n });
    private static readonly LevelValue<IReadOnlyList<int>> s_exits = Goal(static g => g.IngredientExits, static (g, n) => g with { IngredientExits = n });
    private static readonly LevelValue<IReadOnlyList<int>> s_dollEntries
        = Goal(static g => g.SpecialObjectEntries, static (g, n) => g with { SpecialObjectEntries = n });
    private static readonly LevelValue<IReadOnlyList<int>> s_bagEntries = Goal(static g => g.CandyBagEntries, static (g, n) => g with { CandyBagEntries = n });

    private static readonly (string Name, LevelGoal Goal, LevelValue<IReadOnlyList<int>> Columns)[] s_columns =
    [
        ("Ingredient, Entry", Objective.Ingredients, s_entries),
        ("Ingredient, Exit", Objective.Ingredients, s_exits),
        ("Doll, Entry", Objective.SpecialObject, s_dollEntries),
        ("Candybag, Entry", LevelGoal.Order(Orders.CandyBag), s_bagEntries),
    ];

    private static readonly (string Label, Objective Objective)[] s_layers
        = [("Snow", Objective.Jelly), ("Wallnut", Objective.Stone), ("Ice Tray", Objective.Flower)];

    private static readonly Target[] s_targets =
    [
        new("Score", Objective.Score, s_score, "Target", 10, static () => Icon.Of("Game-Objectives/objScore")),
        new("Ingredient", Objective.Ingredients, s_ingredients, "Count", 10, static () => Orders.IconOf(Objective.Ingredients)),
        new("Doll", Objective.SpecialObject, s_dolls, "Count", 10, static () => Orders.IconOf(Objective.SpecialObject)),
        new("Boss", Objective.FirstBoss, HealthOf(LevelValue.Mole), "Health", 3, static () => Icon.Of("mole/mole")),
        new("Boss2", Objective.SecondBoss, HealthOf(LevelValue.Yeti), "Health", 3, static () => Icon.Of("yeti/yeti")),
    ];

    /// <summary>The last level whose opening was played, kept because that takes time.</summary>
    private (LevelDocument? Level, bool IsWon) _opened;

    /// <summary>An objective with a number.</summary>
    private sealed record Target(string Label, Objective Objective, LevelValue<int?> Value, string Field, int Digits, Func<Icon> Icon);

    public override string Title => Titles.Objectives;

    public override IEnumerable<string> OpenedFrom => [Titles.Main];

    public override int Order => 10;

    public override IEnumerable<string> Elements
        => ["Objectives", "TargetScore", "Orders", "Ingredient", "spObjCount", "CookiesEntryCol", "CandybagEntryCol", "bossHealthCount"];

    private KindList<LevelOrder> OrderList => field ??= new(
        this, "Orders", Orders.Rows, Goal(static g => g.Orders, static (g, orders) => g with { Orders = orders }), static order => order.Kind, Orders.Fresh);

    public override IEnumerable<Problem> Problems(LevelDocument level)
    {
        var goals = level.Objectives;
        if (!ReferenceEquals(level, _opened.Level))
            _opened = (level, Preview.IsWonByOpening(level));
        var missing = s_layers.Where(layer => goals.Has(layer.Objective) && SaveDefaults.LayersOf(layer.Objective, level.Grid) == 0).ToList();
        if (_opened.IsWon && missing.Count == 0)
            yield return new(Severity.Warning, "The level can be won before the first move: the candies that fall at the start meet its goals.");
        foreach (var target in s_targets.Where(target => goals.Has(target.Objective)))
        {
            // A save gives the score a target only when it is the sole objective.
            if (target.Objective == Objective.Score && goals.Set.Count == 1)
                continue;
            if (target.Value.Get(level) is null && target.Objective == Objective.Ingredients)
                yield return new(Severity.Error, "Ingredient, Count: a number is needed.");
            else if (target.Value.Get(level) is null or 0)
                yield return new(Severity.Warning, $"{target.Label}, {target.Field}: it is 0.");
        }
        foreach (var (label, _) in missing)
            yield return new(Severity.Warning, $"{label} is an objective, but the board has none.");
        foreach (var problem in s_columns.Where(list => goals.Asks(list.Goal)).SelectMany(list => list.Columns.ColumnProblems(level, list.Name)))
            yield return problem;
        if (!goals.Has(Objective.Orders))
            yield break;
        if (goals.Orders.Count == 0)
            yield return new(Severity.Warning, "No order is chosen: ten blue candies will be saved.");
        foreach (var order in goals.Orders)
        {
            if (!Orders.IsReachable(order.Kind))
                yield return new(Severity.Warning, $"Nothing counts towards the order {OrderList.NameOf(order)}: the level cannot be won.");
            else if (Catalogue.SupplyIn(level, LevelGoal.Order(order.Kind)) is { } supply && supply < order.Count)
                yield return new(Severity.Warning, $"{OrderList.NameOf(order)}: {order.Count} are ordered, but the board has {supply}.");
            if (Catalogue.ColorsIn(level, LevelGoal.Order(order.Kind)).Except(ColorPlan.CertainIn(level)).Order().ToArray() is [_, ..] absent)
            {
                string colors = string.Join(", ", absent.Select(static color => CandyNames.Colors[color - 1]));
                yield return new(Severity.Warning, $"{OrderList.NameOf(order)}: a game may lack {colors} candies; choose the level's colours under ByMove.");
            }
        }
    }

    public override LevelDocument ApplyDefaults(LevelDocument level)
    {
        var goals = level.Objectives;
        if (goals.Has(Objective.Orders) && goals.Orders.Count == 0)
            level = OrderList.Value.Set(level, [Orders.Fresh(0)]);
        foreach (var target in s_targets.Where(target => target.Objective != Objective.Ingredients && goals.Has(target.Objective)))
            level = target.Value.Set(level, target.Value.Get(level) ?? 0);
        foreach (var (objective, boss) in new[] { (Objective.FirstBoss, LevelValue.Mole), (Objective.SecondBoss, LevelValue.Yeti) })
        {
            if (goals.Has(objective) && boss.Get(level) is { AttackIntervals: [] } idle)
                level = boss.Set(level, idle with { AttackIntervals = [0] });
        }
        return level;
    }

    public override LevelDocument LeaveOut(LevelDocument level)
    {
        level = OnlyFor(Objective.Ingredients, s_ingredients, level);
        level = s_columns.Aggregate(level, (some, list) => OnlyFor(list.Goal, list.Columns, some));
        return OnlyFor(Objective.Orders, OrderList.Value, level);
    }

    protected override void Draw(Gui gui)
    {
        gui.Row(() =>
        {
            foreach (var (label, objective) in s_layers)
                DrawSwitch(gui, label, objective, Orders.IconOf(objective));
            if (gui.Button("Reset", ButtonLook.Danger))
                Reset();
        });
        gui.Table("Targets", ["", "", ""], s_targets, static target => target.Label, target => DrawTarget(gui, target));
        if (DrawSwitch(gui, "Order", Objective.Orders, Orders.IconOf(LevelGoal.Order(0))))
            OrderList.DrawRows(gui, ["Count"], (_, order) => DrawOrder(gui, order));
    }

    private static LevelValue<T> Goal<T>(Func<LevelObjectives, T> get, Func<LevelObjectives, T, LevelObjectives> set) => LevelValue.Objectives.Then(get, set);

    private static LevelValue<int?> HealthOf(LevelValue<Boss> boss) => boss.Then(static some => some.Health, static (some, health) => some with { Health = health });

    /// <summary>The doll objective, the bosses' health and attacks and the positive areas stay.</summary>
    private static LevelDocument WithoutObjectives(LevelDocument level) => level with
    {
        Objectives = new()
        {
            Set = level.Objectives.Set.Where(static objective => objective == Objective.SpecialObject).ToHashSet(),
            TargetScore = SaveDefaults.UsualScore,
            SpecialObjects = level.Objectives.SpecialObjects,
        },
        Objects = new() { PositiveAreas = level.Objects.PositiveAreas },
        Bosses = level.Bosses with
        {
            Mole = level.Bosses.Mole with { Colors = [] },
            Yeti = level.Bosses.Yeti with { Colors = [] },
            SmallRocketHealth = null,
            LargeRocketHealth = null,
        },
        Colors = level.Colors with { Stages = [], OthersJoin = false },
        Prizes = level.Prizes with { BigBomb = [] },
        Diamonds = new() { OnBoard = level.Diamonds.OnBoard },
        Fire = null,
    };

    private LevelDocument OnlyFor<T>(LevelGoal goal, LevelValue<T> value, LevelDocument level)
        => value.LeaveOutUnless(some => some.Objectives.Asks(goal), level, Draft.Original);

    /// <returns>Whether the objective is set.</returns>
    private bool DrawSwitch(Gui gui, string label, Objective objective, Icon icon)
    {
        if (gui.Toggle(label, Level.Objectives.Has(objective), icon))
        {
            var set = new HashSet<Objective>(Level.Objectives.Set);
            set.SymmetricExceptWith([objective]);
            Draft.Set(level => level with { Objectives = level.Objectives with { Set = set } });
        }
        return Level.Objectives.Has(objective);
    }

    private void DrawTarget(Gui gui, Target target)
    {
        if (!DrawSwitch(gui, target.Label, target.Objective, target.Icon()))
            return;
        gui.Text(target.Field);
        gui.Row(() =>
        {
            Field(gui, $"#{target.Field}", target.Value, Syntax.Optional(), target.Digits, width: target.Objective == Objective.Score ? 96 : 44);
            if (target.Objective is Objective.Ingredients or Objective.SpecialObject)
                this.ColumnsField(gui, "Entry", target.Objective == Objective.Ingredients ? s_entries : s_dollEntries, width: 60);
            if (target.Objective == Objective.Ingredients)
                this.ColumnsField(gui, "Exit", s_exits, width: 60);
        });
    }

    private void DrawOrder(Gui gui, LevelOrder order)
    {
        if (!Orders.HasCount(order.Kind))
        {
            gui.Text("");
            return;
        }
        gui.Row(() =>
        {
            Field(gui, "#Count", order.Count, RuleSyntax.CountOr(Orders.Fresh(order.Kind).Count),
                count => OrderList.Change(order.Kind, old => old with { Count = count }), maxLength: 3, width: 44);
            if (order.Kind == Orders.CandyBag)
                this.ColumnsField(gui, "Entry", s_bagEntries, width: 64);
        });
    }

    private void Reset()
    {
        ForgetFrom(this);
        Draft.Set(WithoutObjectives);

        void ForgetFrom(EditorWindow window)
        {
            window.OnBranchReset();
            foreach (var next in Editor.OpenedFrom(window.Title))
                ForgetFrom(next);
        }
    }
}
