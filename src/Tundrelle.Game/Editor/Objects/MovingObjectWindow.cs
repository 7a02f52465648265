using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Grid;
using Tundrelle.Game.Editor.Lists;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Editor.Rules;
using Tundrelle.Game.Editor.Windows;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Objects;

/// <summary>Which moving objects enter the board, where they leave it, and which of those on it move upwards.</summary>
public sealed class MovingObjectWindow : EditorWindow
{
    private const int Usual = 10;
    private const int BlueMovingObject = 146;
    private const int LongestList = 99;

    private static readonly ListRow[] s_kinds = [.. CandyNames.Colors.Select(static (name, kind) => ListRows.OfCandy(kind, name, BlueMovingObject + kind))];

    private static readonly LevelValue<MovingObjects> s_objects = new(static level => level.MovingObjects, static (level, objects) => level with { MovingObjects = objects });
    private static readonly LevelValue<IReadOnlyList<int>> s_upwards = s_objects.Then(static some => some.Upwards, static (some, ids) => some with { Upwards = ids });

    private static readonly (string Label, LevelValue<IReadOnlyList<int>> Columns)[] s_exits =
    [
        ("Exit At Bottom", s_objects.Then(static some => some.BottomExits, static (some, columns) => some with { BottomExits = columns })),
        ("Exit At Top", s_objects.Then(static some => some.TopExits, static (some, columns) => some with { TopExits = columns })),
    ];

    public override string Title => "MovingObj";

    public override IEnumerable<string> OpenedFrom => [Titles.Extras];

    public override int Order => 60;

    public override Icon Icon => BoardIcons.Candy(BlueMovingObject);

    public override string Hint => "Where moving objects enter and leave the board.";

    public override IEnumerable<string> Elements => ["topMovingObj", "bottomMovingObj", "movingObj", "onBoardReverseIds"];

    private KindList<MovingObject>[] Sides => field ??=
    [
        SideOf("Top", s_objects.Then(static some => some.FromTop, static (some, side) => some with { FromTop = side })),
        SideOf("Bottom", s_objects.Then(static some => some.FromBottom, static (some, side) => some with { FromBottom = side })),
    ];

    /// <summary>Only its switch is drawn; the ids are typed.</summary>
    private KindList<int> Upwards => field ??= new(this, "Upwards", [], s_upwards, static id => id, static id => id) { Switch = "On Board Moving Up" };

    public override IEnumerable<Problem> Problems(LevelDocument level)
        => s_exits.SelectMany(exit => exit.Columns.ColumnProblems(level, exit.Label));

    public override bool OutlastsReset => true;

    /// <summary>The kinds and the ids outlast the level, switched off.</summary>
    public override void OnReset(LevelDocument before)
    {
        Draft.Set(level => s_objects.Set(level, before.MovingObjects));
        Reset();
    }

    protected override void Draw(Gui gui)
    {
        gui.Row(() =>
        {
            foreach (var (label, columns) in s_exits)
                this.ColumnsField(gui, label, columns, width: 90, LongestList);
        });
        gui.Row(() =>
        {
            Upwards.DrawSwitch(gui);
            if (Upwards.IsOn)
                Field(gui, "Ids", Upwards.Items, Syntax.Numbers("1,3 (in board order)", min: 1), ids => Upwards.Replace(ids), LongestList, width: 90);
            if (gui.Button("Reset", ButtonLook.Danger))
                Reset();
        });
        foreach (var side in Sides)
        {
            side.DrawSwitch(gui);
            side.DrawRows(gui, ["Count", "Interval", "AddMove"], (_, item) => DrawFields(gui, side, item));
        }
        if (Sides.Any(static side => side.Items.Count > 0))
            gui.Text("AddMove: after so many moves without one on the board, the next comes early. 0 sends none early.", Tone.Faint);
    }

    private KindList<MovingObject> SideOf(string name, LevelValue<IReadOnlyList<MovingObject>> value)
        => new(this, name, s_kinds, value, static item => item.Kind, static kind => new(kind, Usual, [Usual], AddedMoves: 0)) { Switch = $"MovingObjectFrom{name}" };

    private void DrawFields(Gui gui, KindList<MovingObject> side, MovingObject item)
    {
        Field(gui, "#Count", item.Count, RuleSyntax.CountOr(Usual), count => Change(item with { Count = count }), maxLength: 3, width: 44);
        Field(gui, "#Interval", item.Intervals, RuleSyntax.SeriesOr(Usual, "3/5"), intervals => Change(item with { Intervals = intervals }), LongestList, width: 110);
        Field(gui, "#AddMove", item.AddedMoves, Syntax.Optional(), moves => Change(item with { AddedMoves = moves }), maxLength: 3, width: 44);

        void Change(MovingObject changed) => side.Change(item.Kind, _ => changed);
    }

    private void Reset()
    {
        foreach (var side in Sides.Where(static side => side.IsOn))
            side.Toggle();
        if (Upwards.IsOn)
            Upwards.Toggle();
        foreach (var (label, columns) in s_exits)
        {
            Draft.Forget($"{Title}/{label}");
            Draft.Set(columns.Clear);
        }
    }
}
