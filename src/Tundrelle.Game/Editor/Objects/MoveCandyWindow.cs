using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Lists;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Editor.Rules;
using Tundrelle.Game.Editor.Windows;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Objects;

/// <summary>Turns rows and columns into conveyors.</summary>
public sealed class MoveCandyWindow : EditorWindow
{
    private const int UsualInterval = 10;

    private static readonly LevelValue<Conveyors> s_conveyors = new(static level => level.Conveyors, static (level, belts) => level with { Conveyors = belts });
    private static readonly LevelValue<ConveyorMode> s_mode = s_conveyors.Then(static belts => belts.Mode, static (belts, mode) => belts with { Mode = mode });
    private static readonly (string Label, ConveyorMode Mode)[] s_modes = [("Move", ConveyorMode.Moves), ("Time", ConveyorMode.Time)];

    /// <param name="Directions">The labels of the directions 0 and 1.</param>
    /// <param name="Angle">Of the way that direction 0 carries, in degrees counter-clockwise from the right.</param>
    private sealed record Axis(KindList<Conveyor> Lines, Func<LevelGrid, int> Count, string[] Directions, float Angle)
    {
        public Conveyor[] Inside(LevelDocument level) => [.. Lines.Value.Get(level).Where(belt => belt.Line < Count(level.Grid))];

        public bool IsOnButEmpty(LevelDocument level) => Lines.IsOn && Inside(level).Length == 0;
    }

    public override string Title => "MoveCandy";

    public override IEnumerable<string> OpenedFrom => [Titles.Main];

    public override int Order => 30;

    public override string Hint => "A conveyor shifts its line at every interval. The arrow shows the way that the candies go.";

    public override IEnumerable<string> Elements => ["Swipe", "RowId", "ColId", "Direction"];

    public override bool AwaitsDefaults => Array.Exists(Axes, axis => axis.IsOnButEmpty(Level));

    private Axis[] Axes => field ??=
    [
        new(ListOf("Row", static belts => belts.Rows, static (belts, rows) => belts with { Rows = rows }), static grid => grid.Rows, ["L", "R"], 180),
        new(ListOf("Column", static belts => belts.Columns, static (belts, columns) => belts with { Columns = columns }), static grid => grid.Columns, ["U", "D"], 90),
    ];

    public override IEnumerable<Problem> Problems(LevelDocument level)
    {
        foreach (var axis in Axes)
        {
            foreach (var belt in axis.Lines.Value.Get(level).Except(axis.Inside(level)))
                yield return new(Severity.Warning, $"{axis.Lines.Name} {belt.Line} is outside the board: its conveyor is not saved.");
            if (axis.IsOnButEmpty(level))
                yield return new(Severity.Warning, $"{axis.Lines.Switch}: none on the board is chosen, so number 0 will move.");
        }
    }

    public override LevelDocument ApplyDefaults(LevelDocument level)
    {
        foreach (var axis in Axes)
        {
            if (axis.IsOnButEmpty(level))
                level = axis.Lines.Value.Set(level, [Fresh(0), .. axis.Lines.Value.Get(level)]);
        }
        return level;
    }

    public override LevelDocument LeaveOut(LevelDocument level)
    {
        level = Axes.Aggregate(level, static (some, axis) => axis.Lines.Value.Set(some, axis.Inside(some)));
        return s_mode.LeaveOutUnless(static some => some.Conveyors.Rows.Count + some.Conveyors.Columns.Count > 0, level, Draft.Original);
    }

    protected override void Draw(Gui gui)
    {
        gui.Row(() => DrawSwitches(gui));
        Axis[] shown = [.. Axes.Where(static axis => axis.Lines.IsOn)];
        if (shown.Length == 0)
            return;
        gui.Row(() => DrawMode(gui));
        int lines = Math.Max(GridEdits.LargestSide, shown.Max(axis => Math.Max(axis.Count(Level.Grid), axis.Lines.Items.Select(static belt => belt.Line + 1).DefaultIfEmpty().Max())));
        gui.Table("Lines", [.. shown.SelectMany(static axis => new[] { axis.Lines.Name, "Direction:", "Interval:" })], Enumerable.Range(0, lines), static line => $"{line}", line =>
        {
            foreach (var axis in shown)
                gui.Scope(axis.Lines.Name, () => DrawLine(gui, axis, line));
        });
    }

    private static Conveyor Fresh(int line) => new(line, Direction: 0, UsualInterval);

    private static Icon Arrow(float degrees) => new(() => Array.ConvertAll(
        Icon.Of("ui/arrow").Parts, part => part with { Place = part.Place * Matrix3x2.CreateRotation(float.DegreesToRadians(degrees)) }));

    /// <summary>A change of the lines gives conveyors without a mode the usual one.</summary>
    private KindList<Conveyor> ListOf(string name, Func<Conveyors, IReadOnlyList<Conveyor>> get, Func<Conveyors, IReadOnlyList<Conveyor>, Conveyors> set)
    {
        var lines = s_conveyors.Then(get, (belts, changed) => belts.Mode == ConveyorMode.Still && !changed.SequenceEqual(get(belts))
            ? set(belts, changed) with { Mode = ConveyorMode.Moves }
            : set(belts, changed));
        return new(this, name, [], lines, static belt => belt.Line, Fresh) { Switch = $"Move {name}" };
    }

    private void DrawSwitches(Gui gui)
    {
        foreach (var axis in Axes)
            axis.Lines.DrawSwitch(gui);
        if (!gui.Button("Reset", ButtonLook.Danger))
            return;
        Draft.Forget($"{Title}/");
        Draft.Set(s_conveyors.Clear);
    }

    private void DrawMode(Gui gui)
    {
        gui.Text("Mode: ");
        var chosen = Level.Conveyors is { Mode: ConveyorMode.Still, Rows: [], Columns: [] } ? ConveyorMode.Moves : Level.Conveyors.Mode;
        foreach (var (label, mode) in s_modes)
        {
            if (gui.Choice(label, mode == chosen))
                Draft.Set(level => s_mode.Set(level, mode));
        }
        gui.Text(chosen switch
        {
            ConveyorMode.Moves => "Intervals count moves.",
            ConveyorMode.Time => "Intervals count seconds.",
            _ => "Without a mode the conveyors stand still.",
        }, Tone.Faint);
    }

    private void DrawLine(Gui gui, Axis axis, int line)
    {
        if (gui.Toggle($"{line}", axis.Lines.Items.Any(some => some.Line == line)))
            axis.Lines.Toggle(line);
        if (axis.Lines.Items.FirstOrDefault(some => some.Line == line) is not { } belt)
        {
            gui.Text("");
            gui.Text("");
            return;
        }
        gui.Row(() =>
        {
            foreach (var (direction, label) in axis.Directions.Index())
            {
                if (gui.Choice(label, belt.Direction == direction, Arrow(axis.Angle + 180 * direction)))
                    axis.Lines.Change(line, old => old with { Direction = direction });
            }
        });
        Field(gui, "#Interval", belt.Interval, RuleSyntax.CountOr(UsualInterval),
            interval => axis.Lines.Change(line, old => old with { Interval = interval }), maxLength: 3, width: 44);
    }
}
