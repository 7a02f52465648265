using Tundrelle.Game.Board.Match;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Reading;

namespace Tundrelle.Game.Board;

/// <summary>
/// Boards as text, one line per row: a digit is a plain candy of that colour, a dot an empty cell that can hold one,
/// # no cell, O a walnut that fills its cell. A sign after the digit makes the candy a special: 3| and 3- are stripes.
/// Spaces are ignored.
/// </summary>
public static class BoardText
{
    private static readonly (char Sign, CandyKind Kind, SpecialType Special)[] s_specials =
    [
        ('|', CandyKind.StripeUp, SpecialType.StripeUp),
        ('-', CandyKind.StripeSide, SpecialType.StripeSide),
        ('W', CandyKind.Wrapped, SpecialType.Wrapped),
        ('B', CandyKind.ColorBomb, SpecialType.ColorBomb),
        ('+', CandyKind.Plus, SpecialType.Plus),
        ('F', CandyKind.FreezeBlast, SpecialType.FreezeBlast),
        ('S', CandyKind.Special, SpecialType.Special),
    ];

    public static GamePlay Build(World world, string text, int colors = 6)
    {
        var root = new SceneObject(world, "GamePlayRootPanel");
        var session = root.Add<GameProcess>();
        var board = root.Add<GamePlay>();
        var rows = text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(Signs).ToArray();
        for (int color = 1; color <= colors; color++)
            session.ColorComb.Add(color);
        session.CreateProbabilityPool(new BoardProbability(0, 15, [.. session.ColorComb.Select(_ => 100f / colors)], 10));
        var grid = new LevelGrid { Cells = Array.ConvertAll(rows, static row => row.ConvertAll(static sign => new LevelCell(CodeOf(sign[0])))) };
        board.Level = LevelDocument.OfSide(1) with { Grid = grid };
        new GridBuilder(board).Build(grid, new CellClaims(), [.. rows.SelectMany(static row => row).Select(static sign => ColorOf(sign[0]))]);
        foreach (var cell in board.Cells)
        {
            if (rows[cell._RowID][cell._ColumnID] is [_, var sign])
                board.Start(board.AddPowerEffectToCandy(cell, s_specials.Single(s => s.Sign == sign).Special, isFromLevelStart: true));
        }
        board.Counters.levelScore = 0;
        return board;
    }

    /// <summary>The board of a level as it is read, without its opening and before it has settled.</summary>
    public static GamePlay Build(World world, LevelDocument level)
    {
        var root = new SceneObject(world, "GamePlayRootPanel");
        root.Add<GameProcess>();
        var board = root.Add<GamePlay>();
        root.Add<LevelReader>().ReadLevel(level, "level");
        return board;
    }

    /// <summary>The board in the same signs; a board object is in brackets after its colour.</summary>
    public static string Write(GamePlay board)
        => string.Join('\n', board._BlockList.Select(static row => string.Join(' ', row.Select(Sign))));

    /// <summary>One text for each cell of a row: its sign and that of a special.</summary>
    private static List<string> Signs(string row)
    {
        var signs = new List<string>();
        foreach (char sign in row)
        {
            if (sign == ' ')
                continue;
            if (s_specials.Any(s => s.Sign == sign))
                signs[^1] += sign;
            else
                signs.Add(sign.ToString());
        }
        return signs;
    }

    private static CellCode CodeOf(char sign) => sign switch
    {
        '#' => CellCode.Gap,
        'O' => CellCode.Stone,
        '.' => CellCode.PlainEmpty,
        _ => CellCode.Plain,
    };

    /// <summary>That of the candy, or of a spare one for a cell without any.</summary>
    private static int ColorOf(char sign) => char.IsDigit(sign) ? sign - '0' : 1;

    private static string Sign(BlockManager cell)
    {
        if (cell._Candy is not { } candy)
            return !cell._BlockType.HasGround ? "#" : cell._BlockType.StoneLayers > 0 ? "O" : ".";
        if (candy.Piece is { } piece)
            return $"{candy.Color}[{piece}]";
        if (candy.IsPlain)
            return $"{candy.Color}";
        int at = Array.FindIndex(s_specials, s => s.Kind == candy.Kind);
        return $"{candy.Color}{(at < 0 ? '?' : s_specials[at].Sign)}";
    }
}
