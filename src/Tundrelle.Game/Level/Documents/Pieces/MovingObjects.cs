namespace Tundrelle.Game.Level.Documents;

/// <summary>The objects that wander over the board, where they enter and where they leave.</summary>
public sealed record MovingObjects
{
    private const int LastKind = 6;
    private const char NextInterval = '/';

    public IReadOnlyList<MovingObject> FromTop { get; init; } = [];
    public IReadOnlyList<MovingObject> FromBottom { get; init; } = [];
    public IReadOnlyList<int> TopExits { get; init; } = [];
    public IReadOnlyList<int> BottomExits { get; init; } = [];

    /// <summary>Which of the objects on the board move upwards, counted from 1 in board order.</summary>
    public IReadOnlyList<int> Upwards { get; init; } = [];

    internal static MovingObjects Read(LevelSource source) => new()
    {
        FromTop = ReadSide(source, "topMovingObj"),
        FromBottom = ReadSide(source, "bottomMovingObj"),
        TopExits = source.KnownColumns("movingObjTopExitCol"),
        BottomExits = source.KnownColumns("movingObjBottomExitCol"),
        Upwards = source.Numbers("onBoardReverseIds", 1),
    };

    internal void Write(LevelTarget target)
    {
        WriteSide(target, "topMovingObj", FromTop);
        WriteSide(target, "bottomMovingObj", FromBottom);
        target.List("movingObjTopExitCol", TopExits);
        target.List("movingObjBottomExitCol", BottomExits);
        target.List("onBoardReverseIds", Upwards);
    }

    private static IReadOnlyList<MovingObject> ReadSide(LevelSource source, string name)
    {
        var kinds = source.Numbers(name, 0, LastKind);
        if (kinds.Count == 0)
            return [];
        var counts = source.Partner(name, kinds.Count, name + "Counter", source.Numbers(name + "Counter"));
        var intervals = source.Partner(name, kinds.Count, name + "Interval", source.Items(name + "Interval"));
        var addedMoves = source.Items(name + "AddMove");
        return
        [
            .. kinds.Select((kind, i) => new MovingObject(
                kind,
                counts[i],
                source.Numbers(name + "Interval", intervals[i], NextInterval),
                i < addedMoves.Count && addedMoves[i].Length > 0 ? source.Numbers(name + "AddMove", addedMoves[i], ',')[0] : null)),
        ];
    }

    private static void WriteSide(LevelTarget target, string name, IReadOnlyList<MovingObject> objects)
    {
        target.List(name, objects.Select(item => item.Kind));
        target.List(name + "Counter", objects.Select(item => item.Count));
        target.List(name + "Interval", objects.Select(item => LevelTarget.Join(item.Intervals, NextInterval)));
        target.SparseList(name + "AddMove", objects.Select(item => item.AddedMoves));
    }
}
