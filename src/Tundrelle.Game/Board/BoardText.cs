using Tundrelle.Engine;
using Tundrelle.Engine.Scenes;
using Tundrelle.Game.Board.Cells;

namespace Tundrelle.Game.Board;

/// <summary>
/// Boards as text, one line a row: a digit is a plain candy of that colour, a dot an empty cell that can hold one,
/// # no cell. Blanks are free.
/// </summary>
public static class BoardText
{
    public static GamePlay Build(World world, string text, int colors = 6)
    {
        var root = new SceneObject(world, "GamePlayRootPanel");
        var session = root.Add<GameProcess>();
        var board = root.Add<GamePlay>();
        string[] rows = text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .Select(static row => row.Replace(" ", "")).ToArray();
        board.TotalRowCount = rows.Length;
        board.TotalColumnCount = rows[0].Length;
        for (int color = 1; color <= colors; color++)
            session.ColorComb.Add(color);
        session.CreateProbabilityPool(new BoardProbability(0, 15, [.. session.ColorComb.Select(_ => 100f / colors)], 10));
        for (int row = 0; row < rows.Length; row++)
            board._BlockList.Add([.. rows[row].Select((sign, column) => Cell(board, session, sign, row, column))]);
        GameProcess.GetAdjacentJellys(board);
        return board;
    }

    /// <summary>The board in the same signs; specials show as letters.</summary>
    public static string Write(GamePlay board)
        => string.Join('\n', board._BlockList.Select(static row => string.Join(' ', row.Select(Sign))));

    private static BlockManager Cell(GamePlay board, GameProcess session, char sign, int row, int column)
    {
        var place = new SceneObject(board.World, $"{row}_{column}", session._BlockRoot)
        {
            LocalPosition = GameProcess.PlaceOf(row, column, board.TotalRowCount, board.TotalColumnCount),
        };
        Candy? candy = null;
        if (char.IsDigit(sign))
        {
            candy = session.GenerateCandy(sign - '0');
            candy.Object.LocalPosition = place.LocalPosition;
        }
        else
        {
            session.GenerateGarbaseCandy(board, 1);
        }
        CellCode code = sign == '#' ? 0 : candy is null ? CellCode.PlainEmpty : CellCode.Plain;
        return new BlockManager(place, candy, row, column, null, null, code);
    }

    private static char Sign(BlockManager cell) => cell._Candy switch
    {
        null => cell._BlockType == 0 ? '#' : '.',
        { Kind: CandyKind.Plain } candy => (char)('0' + candy.Color),
        { Kind: CandyKind.StripeUp } => '|',
        { Kind: CandyKind.StripeSide } => '-',
        { Kind: CandyKind.Wrapped } => 'W',
        { Kind: CandyKind.ColorBomb } => 'B',
        { Kind: CandyKind.Plus } => '+',
        _ => '?',
    };
}
