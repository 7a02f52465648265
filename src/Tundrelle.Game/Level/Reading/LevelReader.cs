using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Level.Reading;

/// <summary>
/// Builds the board from a level document, once, and leaves soon after. What it knows about the colours serves the level
/// to its end.
/// </summary>
public sealed class LevelReader : Component
{
    private const float StaysFor = 0.3f;

    /// <summary>The scores for the stars of a level that names none.</summary>
    private static readonly int[] s_usualStars = [10000, 30000, 50000];

    private sealed class Shared
    {
        /// <summary>Stays after the component has left: its colour plan is still needed.</summary>
        public LevelReader? Instance { get; set; }
    }

    private ColorPlan? _colors;

    /// <summary>The reader of the running level.</summary>
    public static LevelReader? instance => World.Current.Shared<Shared>().Instance;

    /// <summary>The move at which the present stretch of colours ends.</summary>
    public int MoveInterval => _colors?.MoveInterval ?? 0;

    /// <summary>The colours change with the moves made.</summary>
    public bool ProbabilityByMove => _colors?.ProbabilityByMove ?? false;

    public int IntervalCount => _colors?.StageCount ?? 0;

    protected override void OnCreate()
    {
        var shared = World.Shared<Shared>();
        if (shared.Instance.Live() is null)
            shared.Instance = this;
        else
            Object.Destroy();
    }

    /// <summary>Builds everything that the level describes.</summary>
    /// <exception cref="LevelDocumentException">The level cannot be played; nothing was built.</exception>
    public void ReadLevel(LevelDocument level, string file)
    {
        LevelSupport.Check(level, file);
        var board = Get<GamePlay>()!;
        board.Level = level;
        ReadRules(level, board);
        _colors = new ColorPlan(board.Session, level);
        _colors.Begin();
        var spare = DrawSpareColors(board.Session, level.Grid);
        int[] colors = StartColors.Choose(level.Grid, board, spare);
        // With rules only, spare candies are made when the board needs them: mostly fewer than one in four.
        if (!World.RulesOnly)
            spare.ForEach(board.Session.GenerateGarbaseCandy);
        foreach (var entry in level.TopEntries)
            board.Top.Add(entry);
        board.Elements.Read(level);
        var claims = new CellClaims();
        board.Elements.Do(Sequence.Claims, claims);
        new GridBuilder(board).Build(level.Grid, claims, colors);
        board.RunAtOnce(Sequence.Objects);
        board.Counters.jellyCounter = board.Rules.totalJelly = board.Cells.Sum(static cell => cell.JellyLayers);
        board.Counters.stoneCounter = board.Rules.totalStone = board.Cells.Sum(static cell => cell.StoneLayers);
        StartCandies.Place(level.Grid, board);
        board.RunAtOnce(Sequence.Finishing);
        board.Hud.ShowLevel(board);
        // After the HUD: a boss may have brought his own land.
        if (!World.IsHeadless)
            BoardFrame.Build(board);
        Destroy(StaysFor);
    }

    /// <summary>Switches to the colours of another stretch of moves.</summary>
    public void UpdateColorProbByMove(int index) => _colors?.Enter(index);

    private static void ReadRules(LevelDocument level, GamePlay board)
    {
        var rules = board.Rules;
        foreach (var objective in level.Objectives.Set)
            rules.Open(objective);
        rules.targetScore = level.Objectives.TargetScore ?? -1;
        rules.orderNo.AddRange(level.Objectives.Orders.Select(static order => order.Kind));
        rules.orderCounts.AddRange(level.Objectives.Orders.Select(static order => order.Count));
        rules.starTarget = [.. level.Limits.Stars.Zip(s_usualStars, static (score, usual) => score == 0 ? usual : score)];
        rules.mode = level.Limits.Mode;
        if (rules.IsTimed)
            (board.Counters.timeCounter, board.Counters.totalMoves) = (level.Limits.Limit, -1);
        else
            board.Counters.moveCount = board.Counters.totalMoves = level.Limits.Limit - (LevelEvents.Current.MovesToTakeOff?.Invoke(level) ?? 0);
    }

    /// <summary>The colours of spare candies for two boards, in the level's shares and in random order.</summary>
    private List<int> DrawSpareColors(GameProcess session, LevelGrid grid)
    {
        int wanted = 2 * grid.Rows * grid.Columns;
        var colors = new List<int>(wanted + Candy.Colors);
        foreach (int color in session.ColorComb)
        {
            int count = (int)MathF.Ceiling(session.ColorCombProb[color - 1] * wanted / 100);
            for (int i = 0; i < count; i++)
                colors.Add(color);
        }
        while (colors.Count < wanted)
            colors.Add(World.Rules.Pick(session.ColorComb));
        World.Rules.Shuffle(colors);
        return colors;
    }
}
