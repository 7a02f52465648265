namespace Tundrelle.Game.Board.Elements.Frog;

/// <summary>The eight directions in which a frog jumps.</summary>
public enum FrogDirection
{
    Down = 1,
    Up,
    Left,
    Right,
    UpLeft,
    UpRight,
    DownRight,
    DownLeft,
}

/// <summary>A frog on a spring. It falls with the candies, and nothing removes it.</summary>
public sealed class FrogPiece(FrogDirection direction) : Piece
{
    public FrogDirection Direction { get; set; } = direction;

    public override string Picture => "";

    public override long State => (int)Direction;

    internal s_frogAnimation? Figure => View?.Get<s_frogAnimation>();

    /// <summary>The step in rows and columns.</summary>
    internal static (int Row, int Column) StepOf(FrogDirection direction) => direction switch
    {
        FrogDirection.Down => (1, 0),
        FrogDirection.Up => (-1, 0),
        FrogDirection.Left => (0, -1),
        FrogDirection.Right => (0, 1),
        FrogDirection.UpLeft => (-1, -1),
        FrogDirection.UpRight => (-1, 1),
        FrogDirection.DownRight => (1, 1),
        _ => (1, -1),
    };

    protected override SceneObject MakeView() => Spawn("Prefabs/GamePlay/Frog_Spring");

    protected override void Show(SceneObject view)
    {
        var (row, column) = StepOf(Direction);
        view.Find("dir")!.LocalAngle = float.RadiansToDegrees(MathF.Atan2(-row, column));
    }
}
