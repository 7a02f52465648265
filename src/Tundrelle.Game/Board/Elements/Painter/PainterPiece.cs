namespace Tundrelle.Game.Board.Elements.Painter;

/// <param name="direction">1 up, 2 right, 3 down, 4 left.</param>
/// <param name="wasHit">Told of each hit.</param>
public sealed class PainterPiece(int direction, Action<PainterPiece> wasHit) : Piece
{
    private static readonly (int Row, int Column)[] s_steps = [(-1, 0), (0, 1), (1, 0), (0, -1)];

    public int Direction { get; private set; } = direction;

    public override string Picture => "objectD";

    public override long State => Direction;

    private float Angle => 90 * (1 - Direction);

    public override IEnumerator<Wait>? OnRemove(BlockManager cell, Hit hit)
    {
        wasHit(this);
        Flinch();
        return null;
    }

    /// <summary>The cells in front of its nozzle, up to the edge of the board.</summary>
    public List<BlockManager> Line()
    {
        var line = new List<BlockManager>();
        var (rows, columns) = s_steps[Direction - 1];
        for (var cell = Cell; cell is not null && Board.CellAt(cell._RowID + rows, cell._ColumnID + columns) is { } next; cell = next)
            line.Add(next);
        return line;
    }

    /// <param name="after">Seconds until the nozzle follows.</param>
    public void Turn(int newDirection, float after)
    {
        Direction = newDirection;
        Flinch();
        View?.TurnTo(Angle, 0.35f).Ease(Ease.OutBack).After(after);
    }

    protected override SceneObject MakeView() => Spawn("Prefabs/GamePlay/painter_nozzle");

    protected override void Show(SceneObject view) => view.LocalAngle = Angle;
}
