using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board;

namespace Tundrelle.Game.Level.Reading;

/// <summary>
/// Draws the ground of a board: a chequered box under each cell and the frame around them, with rounded corners outside
/// and inside, and caps of the land's topping, such as snow, on its upper sides.
/// </summary>
internal sealed class BoardFrame
{
    /// <summary>The frame's pictures are drawn for cells of 128 units.</summary>
    private const float Unit = GamePlay.ObjectBaseScale / 128;

    private const float EdgeWidth = 48 * Unit;
    private const float Outside = 42 * Unit;
    private const float OuterCorner = 64 * Unit;
    private const float InnerCorner = 54 * Unit;

    /// <summary>How much of a side the corner at its end takes.</summary>
    private const float OuterCut = 22 * Unit;
    private const float InnerCut = 48 * Unit;

    /// <summary>A cap lies on the frame and hangs a little into the cells below.</summary>
    private const float CapHeight = 27 * Unit;

    private static readonly Vector2 s_longCap = new(1.9f, 0.48f);
    private static readonly Vector2 s_shortCap = new(0.96f, 0.48f);

    /// <summary>A side of at least this many cells carries a long cap, or both a long and a short one.</summary>
    private const int LongCap = 3;
    private const int TwoCaps = 5;

    private readonly GamePlay _board;
    private readonly SceneObject _pattern;

    private BoardFrame(GamePlay board)
    {
        _board = board;
        _pattern = new SceneObject(board.World, "pattern", board.Session.gameBoard);
        _pattern.MoveToBack();
    }

    public static void Build(GamePlay board) => new BoardFrame(board).Build();

    private void Build()
    {
        for (int row = -1; row <= _board.TotalRowCount; row++)
        {
            for (int column = -1; column <= _board.TotalColumnCount; column++)
            {
                if (Has(row, column))
                    Enclose(row, column);
                else
                    RoundOff(row, column);
            }
            LayCaps(row);
        }
        FallMarks.Build(_board, _pattern);
    }

    /// <summary>Caps on each stretch of a row that has room for them, alternately more to the left and to the right.</summary>
    private void LayCaps(int row)
    {
        for (int column = 0; column < _board.TotalColumnCount; column++)
        {
            int first = column;
            while (HasRoomForCap(row, column))
                column++;
            if (column > first)
                LayCaps(row, first, last: column - 1);
        }
    }

    /// <summary>Two free cells lie above it, and no teleport ends there.</summary>
    private bool HasRoomForCap(int row, int column)
        => Has(row, column) && !Has(row - 1, column) && !Has(row - 2, column) && _board.CellAt(row, column)!.TeleportEntry is null;

    private void LayCaps(int row, int first, int last)
    {
        int length = last - first + 1;
        var middle = (Middle(row, first) + Middle(row, last)) / 2;
        // Where the board rises beside the stretch, its frame takes part of the room.
        int leftWall = Has(row - 1, first - 1) ? 1 : 0;
        int rightWall = Has(row - 1, last + 1) ? 1 : 0;
        if (leftWall + rightWall > length)
            return;
        middle.X += (leftWall - rightWall) * Outside * 0.7f;

        float side = (row + first) % 2 == 0 ? -1 : 1;
        float aside = GamePlay.ObjectBaseScale * (length - LongCap) * 0.35f;
        if (length < LongCap)
            Cap("s", s_shortCap, middle);
        else
            Cap("l", s_longCap, middle + new Vector2(side * aside, 0));
        if (length >= TwoCaps)
            Cap("s", s_shortCap, middle - new Vector2(side * (aside + GamePlay.ObjectBaseScale * 0.7f), 0));
    }

    private void Cap(string length, Vector2 size, Vector2 place)
        => Put($"board_{_board.Hud.Topping}_{length}", place + new Vector2(0, GamePlay.ObjectBaseScale / 2 + CapHeight), size, 0, order: 2);

    /// <summary>Box, open sides and outer corners of a cell. Steps go clockwise from the upper side.</summary>
    private void Enclose(int row, int column)
    {
        Put((row + column) % 2 == 0 ? "bgBox1" : "bgBox2", Middle(row, column), null, 0, order: 0);
        for (int turn = 0; turn < 4; turn++)
        {
            var (up, right) = (Turned(new Vector2(0, 1), turn), Turned(new Vector2(1, 0), turn));
            if (Has(row, column, up))
                continue;
            float before = Cut(row, column, -right, up);
            float behind = Cut(row, column, right, up);
            var place = Middle(row, column) + right * ((before - behind) / 2)
                + up * (GamePlay.ObjectBaseScale / 2 + Outside - EdgeWidth / 2);
            Put("board_edge", place, new Vector2(GamePlay.ObjectBaseScale - before - behind, EdgeWidth), turn, order: 1);
            if (!Has(row, column, -right))
                Put("board_corner", Corner(row, column, up - right) + (up - right) * (Outside - OuterCorner / 2), new Vector2(OuterCorner), turn, order: 1);
        }
    }

    /// <summary>The inner corners in a missing cell, where two cells beside it and the one between them meet.</summary>
    private void RoundOff(int row, int column)
    {
        for (int turn = 0; turn < 4; turn++)
        {
            var (down, right) = (Turned(new Vector2(0, -1), turn), Turned(new Vector2(1, 0), turn));
            if (!Has(row, column, down) || !Has(row, column, right) || !Has(row, column, down + right))
                continue;
            var place = Corner(row, column, down + right) + (down + right) * (InnerCorner / 2 - InnerCut);
            Put("board_corner_fill", place, new Vector2(InnerCorner), turn, order: 0);
            Put("board_corner_in", place, new Vector2(InnerCorner), turn, order: 1);
        }
    }

    /// <summary>What the corner at one end of a side takes away from it.</summary>
    private float Cut(int row, int column, Vector2 along, Vector2 outwards)
        => !Has(row, column, along) ? OuterCut : Has(row, column, along + outwards) ? InnerCut : 0;

    private bool Has(int row, int column, Vector2 step = default)
        => _board.CellAt(row - (int)step.Y, column + (int)step.X) is { _BlockType.HasGround: true };

    private Vector2 Middle(int row, int column)
        => GameProcess.PlaceOf(row, column, _board.TotalRowCount, _board.TotalColumnCount).AsVector2();

    private Vector2 Corner(int row, int column, Vector2 towards) => Middle(row, column) + towards * (GamePlay.ObjectBaseScale / 2);

    /// <summary>A direction after this many quarter turns to the right.</summary>
    private static Vector2 Turned(Vector2 direction, int turns)
    {
        for (; turns > 0; turns--)
            direction = new Vector2(direction.Y, -direction.X);
        return direction;
    }

    private void Put(string picture, Vector2 place, Vector2? size, int turns, int order)
    {
        var piece = new SceneObject(_pattern.World, picture, _pattern)
        {
            LocalPosition = new Vector3(place, 0),
            LocalAngle = -90 * turns,
            Layer = Layers.Board,
        };
        var sprite = piece.Add<Sprite>();
        sprite.PictureName = picture;
        sprite.Size = size;
        sprite.SortingOrder = order;
    }
}
