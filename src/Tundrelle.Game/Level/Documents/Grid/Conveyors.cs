namespace Tundrelle.Game.Level.Documents;

/// <summary>The rows and columns of the board that shift.</summary>
public sealed record Conveyors
{
    public IReadOnlyList<Conveyor> Rows { get; init; } = [];
    public IReadOnlyList<Conveyor> Columns { get; init; } = [];
    public ConveyorMode Mode { get; init; } = ConveyorMode.Still;

    internal static Conveyors Read(LevelSource source, LevelGrid grid) => new()
    {
        Rows = ReadLines(source.Group("SwipeRow"), "RowId", grid.Rows),
        Columns = ReadLines(source.Group("SwipeCol"), "ColId", grid.Columns),
        Mode = (ConveyorMode)(source.Number("SwipeMode", (int)ConveyorMode.Still, (int)ConveyorMode.Time) ?? (int)ConveyorMode.Still),
    };

    internal void Write(LevelTarget target)
    {
        WriteLines(target, "SwipeRow", "RowId", Rows);
        WriteLines(target, "SwipeCol", "ColId", Columns);
        if (Mode != ConveyorMode.Still)
            target.Number("SwipeMode", (int)Mode);
    }

    private static IReadOnlyList<Conveyor> ReadLines(LevelSource? group, string lineName, int lines)
    {
        if (group is null)
            return [];
        var ids = group.RequiredNumbers(lineName, 0, lines - 1);
        var directions = group.Partner(lineName, ids.Count, "Direction", group.RequiredNumbers("Direction"));
        var intervals = group.Partner(lineName, ids.Count, "Interval", group.RequiredNumbers("Interval", -int.MaxValue));
        return [.. ids.Select((id, i) => new Conveyor(id, directions[i], intervals[i]))];
    }

    private static void WriteLines(LevelTarget target, string name, string lineName, IReadOnlyList<Conveyor> lines)
    {
        if (lines.Count == 0)
            return;
        var group = target.Group(name);
        group.List(lineName, lines.Select(line => line.Line));
        group.List("Direction", lines.Select(line => line.Direction));
        group.List("Interval", lines.Select(line => line.Interval));
    }
}
