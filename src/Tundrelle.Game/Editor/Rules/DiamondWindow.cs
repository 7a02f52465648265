using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Grid;
using Tundrelle.Game.Editor.Lists;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Editor.Windows;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Rules;

/// <summary>The ice bags: those that fall in from the top, the counts of those on the board, and where they leave.</summary>
public sealed class DiamondWindow : EditorWindow
{
    public const string Name = "Ice Bag";

    /// <summary>The blue ice bag among the kinds from the top; the other colours follow.</summary>
    private const int FirstTopKind = 54;

    /// <summary>A loaded count may be far higher than the number of values that come with it.</summary>
    private const int MostEmptyFields = 14;
    private const string OnBoardCountKey = $"{Name}/On board";

    private static readonly LevelValue<IReadOnlyList<int>> s_exits
        = LevelValue.Diamonds.Then(static bags => bags.Exits, static (bags, exits) => bags with { Exits = exits });

    public override string Title => Name;

    public override IEnumerable<string> OpenedFrom => [Titles.Main];

    public override int Order => 40;

    public override string Hint => "Each bag has a list of counts, which it shows one after another.";

    public override IEnumerable<string> Elements
        => ["ColorDiamond", "Counter", "BlueDiamond", "OrangeDiamond", "PurpleDiamond", "YellowDiamond", "GreenDiamond", "RedDiamond", "PinkDiamond"];

    internal static LevelValue<IReadOnlyList<IReadOnlyList<int>>> OnBoard { get; }
        = LevelValue.Diamonds.Then(static bags => bags.OnBoard, static (bags, counts) => bags with { OnBoard = counts });

    private KindList<TopEntry> FromTop => field ??= Editor.Windows.OfType<FromTopWindow>().Single().Entries;

    /// <summary>The document has no place for empty fields at the end.</summary>
    private int OnBoardCount => Math.Max(Level.Diamonds.OnBoard.Count, Draft.Kept(OnBoardCountKey, 0));

    public override IEnumerable<Problem> Problems(LevelDocument level)
    {
        var fromTop = level.TopEntries.Where(static entry => entry.IsDiamond).SelectMany(entry => Gaps(FromTop.NameOf(entry), entry.Diamonds)
            .Concat(EntriesOf(entry.Kind - FirstTopKind).ColumnProblems(level, $"{FromTop.NameOf(entry)}, EntryColumn")));
        return CounterNeed.Diamonds.IsIn(level) ? [.. fromTop, .. Gaps("On board", level.Diamonds.OnBoard), .. s_exits.ColumnProblems(level, "ExitColumn")] : [];

        static IEnumerable<Problem> Gaps(string name, IReadOnlyList<IReadOnlyList<int>> bags) =>
            from bag in bags.Index()
            where bag.Item.Count == 0
            select new Problem(Severity.Error, $"{name}: bag {bag.Index + 1} has no counts, but a later one has.");
    }

    public override LevelDocument LeaveOut(LevelDocument level)
    {
        for (int color = 0; color < Candy.Colors; color++)
            level = EntriesOf(color).LeaveOutUnless(some => EntryOf(some, color) is not null, level, Draft.Original);
        return s_exits.LeaveOutUnless(CounterNeed.Diamonds.IsIn, OnBoard.LeaveOutUnless(CounterNeed.Diamonds.IsIn, level, Draft.Original), Draft.Original);
    }

    public override void Mark(GridMarks marks) => marks.NumberColored(Level.Grid, CandyIds.BlueIceBag);

    internal static string? NameOfTopKind(int kind) => CandyNames.Colors.ElementAtOrDefault(kind - FirstTopKind) is { } color ? $"{color} ice bag" : null;

    protected override void Draw(Gui gui)
    {
        gui.Row(() =>
        {
            if (gui.Toggle("OnTopIcebag (ie. 2-5-7)", FromTop.IsOn))
                FromTop.Toggle();
            gui.Text("This is the switch of the whole From Top list.", Tone.Faint);
        });
        foreach (var (color, name) in FromTop.IsOn ? CandyNames.Colors.Index() : [])
            gui.Scope(name, () => DrawFromTop(gui, color));
        gui.Heading("OnBoardIcebag (ie. 2,5,7)");
        gui.Scope("On board", () => DrawOnBoard(gui));
        this.ColumnsField(gui, "ExitColumn (ie. 2,5,7)", s_exits, width: 120, example: "");
        if (!CounterNeed.Diamonds.IsIn(Level))
            gui.Text("The level has no ice bag, so counts and exits are not saved.", Tone.Faint);
    }

    private static TopEntry? EntryOf(LevelDocument level, int color) => level.TopEntries.FirstOrDefault(entry => entry.Kind == FirstTopKind + color);

    private static LevelValue<IReadOnlyList<int>> EntriesOf(int color) => LevelValue.Diamonds.Then(
        bags => bags.Entries[color], (bags, columns) => bags with { Entries = [.. bags.Entries.Select((old, i) => i == color ? columns : old)] });

    /// <summary>Drops the empty lists at the end; the game gives those bags its usual counts.</summary>
    private static IReadOnlyList<IReadOnlyList<int>> Trimmed(IEnumerable<IReadOnlyList<int>> bags) => [.. bags.Reverse().SkipWhile(static bag => bag.Count == 0).Reverse()];

    private void DrawFromTop(Gui gui, int color)
    {
        int kind = FirstTopKind + color;
        gui.Row(() =>
        {
            gui.Picture(BoardIcons.Candy(CandyIds.BlueIceBag + color));
            Field(gui, "#Count", EntryOf(Level, color)?.Count ?? 0, Syntax.Number(whenEmpty: 0), SetCount, maxLength: 1, width: 32);
            gui.Text($"{CandyNames.Colors[color]} bags", Tone.Faint);
            if (EntryOf(Level, color) is not { } entry)
                return;
            Field(gui, "Interval", entry.Intervals, RuleSyntax.SeriesOr(TopRows.UsualInterval, ""),
                intervals => FromTop.Change(kind, old => old with { Intervals = intervals }), maxLength: 2, width: 44);
            this.ColumnsField(gui, "EntryColumn", EntriesOf(color), width: 90);
        });
        if (EntryOf(Level, color) is { } present)
            DrawBags(gui, present.Diamonds, present.Count, '-', bags => FromTop.Change(kind, old => old with { Diamonds = bags }));

        // The field is empty for a moment when its digit is retyped, so without a count the colour is only switched off.
        void SetCount(int count)
        {
            if (EntryOf(Level, color) is null == count > 0)
                FromTop.Toggle(kind);
            if (count > 0)
                FromTop.Change(kind, old => old with { Count = count, Diamonds = Trimmed(old.Diamonds.Take(count)) });
        }
    }

    private void DrawOnBoard(Gui gui)
    {
        gui.Row(() =>
        {
            Field(gui, "Count", OnBoardCount, Syntax.Number(), count => Store(Trimmed(Level.Diamonds.OnBoard.Take(count)), count), maxLength: 1, width: 32);
            gui.Text($"Painted on the board: {Level.Grid.CellsOfColored(CandyIds.BlueIceBag).Count()}", Tone.Faint);
        });
        DrawBags(gui, Level.Diamonds.OnBoard, OnBoardCount, ',', bags => Store(bags, OnBoardCount));

        void Store(IReadOnlyList<IReadOnlyList<int>> bags, int count)
        {
            Draft.Keep(OnBoardCountKey, count);
            Draft.Set(level => OnBoard.Set(level, bags));
        }
    }

    /// <summary>One field for each bag.</summary>
    private void DrawBags(Gui gui, IReadOnlyList<IReadOnlyList<int>> bags, int count, char separator, Action<IReadOnlyList<IReadOnlyList<int>>> set)
    {
        int fields = Math.Max(bags.Count, Math.Min(count, MostEmptyFields));
        if (fields == 0)
            return;
        gui.Row(() =>
        {
            foreach (int bag in Enumerable.Range(0, fields))
            {
                Field(gui, $"Bag {bag + 1}", CountsOf(bag), Syntax.Numbers(bag == fields - 1 ? string.Join(separator, 2, 5, 7) : "", separator: separator),
                    counts => set(Trimmed(Enumerable.Range(0, fields).Select(i => i == bag ? counts : CountsOf(i)))), maxLength: 50, width: 76);
            }
        });

        IReadOnlyList<int> CountsOf(int bag) => bags.ElementAtOrDefault(bag) ?? [];
    }
}
