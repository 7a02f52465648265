using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Grid;
using Tundrelle.Game.Editor.Lists;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Editor.Windows;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Rules;

/// <summary>The chances of the candy colours, stage by stage.</summary>
public sealed class ByMoveWindow : EditorWindow
{
    private const string Key = "ByMove/Stages";

    private static readonly ColorStage s_blank = new(0, new int[Candy.Colors]);

    /// <summary>What the window holds beyond the document.</summary>
    /// <param name="Rows">Including those beyond the count, which come back when it is raised.</param>
    /// <param name="MayJoin">The level was loaded with one stage that other colours join.</param>
    private sealed record Sheet(bool IsOn, int Count, IReadOnlyList<ColorStage> Rows, bool MayJoin);

    public override string Title => "ByMove";

    public override IEnumerable<string> OpenedFrom => [Titles.Objectives];

    public override Icon Icon => ListRows.Colors[^1].Icon!();

    public override string Hint => "Interval is the number of rows. Each holds up to its move. A colour with 0 stays away; those with -1 share the rest.";

    public override IEnumerable<string> Elements => ["ColorToDisplay", "ProbCount", "Probability", "ColorNo", "ColorProb"];

    private Sheet Present => Draft.Kept(Key, new Sheet(Level.Colors.Stages.Count > 0, Level.Colors.Stages.Count, Level.Colors.Stages, Level.Colors.OthersJoin));

    public override IEnumerable<Problem> Problems(LevelDocument level)
        => from stage in level.Colors.Stages.Index()
           let fault = stage.Item.FindFault(level)
           where fault is not null
           select new Problem(Severity.Error, $"Row {stage.Index + 1}: {fault}.");

    protected override void Draw(Gui gui)
    {
        gui.Row(() =>
        {
            if (gui.Toggle("Candy Probability By Move", Present.IsOn))
                Store(Present with { IsOn = !Present.IsOn });
            if (Present.IsOn)
                Field(gui, "Interval", Present.Count, Syntax.Number(whenEmpty: 0), count => Store(Present with { Count = count }), maxLength: 2, width: 40);
        });
        if (!Present.IsOn)
            return;
        if (Level.Colors.OthersJoin)
            gui.Text($"Random other colours join these until the level has {Level.Limits.Colors}. A second row or a move ends that.", Tone.Faint);

        // The first line is the header, which has pictures in place of texts.
        gui.Table("Stages", [.. Enumerable.Repeat("", Candy.Colors + 3)], Enumerable.Range(0, Present.Count + 1), static line => $"Row {line}", line =>
        {
            if (line == 0)
                DrawHead(gui);
            else
                DrawStage(gui, line - 1);
        }, height: 0);
    }

    private static void DrawHead(Gui gui)
    {
        gui.Text("Row", Tone.Faint);
        gui.Text("Move", Tone.Faint);
        foreach (var color in ListRows.Colors)
            gui.Picture(color.Icon!(), 40);
        gui.Text("Total", Tone.Faint);
    }

    private void DrawStage(Gui gui, int row)
    {
        var stage = Present.Rows[row];
        gui.Text($"{row + 1}", Tone.Faint);
        Field(gui, "#Move", stage.LastMove, Syntax.Number(whenEmpty: 0), move => Replace(stage with { LastMove = move }), maxLength: 2, width: 40);
        foreach (var (color, name) in CandyNames.Colors.Index())
        {
            Field(gui, $"#{name}", stage.Percents[color], Syntax.Number(WeightedId.Unset, whenEmpty: 0),
                percent => Replace(stage with { Percents = [.. stage.Percents.Select((old, i) => i == color ? percent : old)] }), maxLength: 2, width: 40);
        }
        gui.Text($"{stage.Percents.Where(static percent => percent > 0).Sum()}", Tone.Faint);

        void Replace(ColorStage changed) => Store(Present with { Rows = [.. Present.Rows.Select((old, i) => i == row ? changed : old)] });
    }

    /// <summary>The file can store "other colours join" only for a single stage without a last move; any other stages switch it off.</summary>
    private void Store(Sheet sheet)
    {
        sheet = sheet with { Rows = [.. sheet.Rows, .. Enumerable.Repeat(s_blank, Math.Max(0, sheet.Count - sheet.Rows.Count))] };
        ColorStage[] stages = sheet.IsOn ? [.. sheet.Rows.Take(sheet.Count)] : [];
        bool othersJoin = sheet.MayJoin && stages is [{ LastMove: 0 } only] && only.Percents.Any(static percent => percent != 0);
        Draft.Keep(Key, sheet);
        Draft.Set(level => level with { Colors = level.Colors with { Stages = stages, OthersJoin = othersJoin } });
    }
}
