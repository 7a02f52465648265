using Tundrelle.Engine.Storage;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Tests.Board.Elements;

namespace Tundrelle.Game.Tests.Board.Objectives;

public class GoalTests
{
    private const string MatchOfThrees = """
        1 2 3 4
        2 1 4 3
        3 3 1 3
        4 1 3 2
        """;

    private readonly World _world = new();
    private readonly RecordingHud _hud = new();

    private GamePlay Board(string text, Objective objective, params (int Kind, int Count)[] orders)
    {
        var board = Moves.Board(_world, text);
        board.Rules.Open(objective);
        foreach (var (kind, count) in orders)
        {
            board.Rules.orderNo.Add(kind);
            board.Rules.orderCounts.Add(count);
        }
        board.Hud = _hud;
        return board;
    }

    [Theory]
    [InlineData("txt_levelObj", 8, 17)]
    [InlineData("txtReleaseFromCage", 23, 0)]
    [InlineData("txtJellyHint2", 47, 23)]
    [InlineData("txt_levelObj_1", 26, 47)]
    [InlineData("txt_levelObj_3", 26, 40, 0)]
    [InlineData("txt_levelObj_2", 33, 42)]
    [InlineData("txt_levelObj", 23, 48)]
    public void The_last_sweet_for_the_table_chooses_the_line_above_the_goals_before_monsters_and_cages(string line, params int[] orders)
        => Assert.Equal(line, Board(MatchOfThrees, Objective.Orders, [.. orders.Select(static kind => (kind, 1))]).Goals.Message);

    [Fact]
    public void Collected_candies_count_at_once_and_show_when_they_arrive()
    {
        var board = Board(MatchOfThrees, Objective.Orders, (2, 40));
        board.Swap("3 2", "2 2");
        _world.RunUntil(() => board.Counters.Reached(2) >= 4);
        Assert.Empty(_hud.Counted);
        _world.Run(0.95);
        Assert.Equal((2, 36), _hud.Counted[^1]);
        // The fourth candy became a stripe and flies nowhere.
        Assert.Equal([38, 37, 36], _hud.Counted.Select(static shown => shown.Left));
    }

    [Fact]
    public void Filled_orders_are_struck_off_and_the_last_one_wins_the_level()
    {
        var board = Board(MatchOfThrees, Objective.Orders, (2, 3), (17, 1), (0, 30), (8, 1));
        board.Counters.stripeCounter = 1;
        board.Counters.stripeWrap = 1;
        board.Swap("3 2", "2 2");
        board.Finish();
        Assert.Equal([0], board.Rules.orderNo);
        Assert.Equal([30], board.Rules.orderCounts);
        Assert.False(board.Outcome.gameComplete);

        board.Counters.Count(0, 30);
        board.LetFall();
        Assert.False(board.Rules.IsOpen(Objective.Orders));
        Assert.True(board.Outcome.gameComplete);
        _world.Run(1);
        Assert.Equal([8, 17, 2, 0], _hud.Ticked.Select(static goal => goal.OrderKind));
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(1, false)]
    public void The_girl_cheers_about_a_filled_order_unless_its_move_has_lost_the_level(int moves, bool cheers)
    {
        var board = Board(MatchOfThrees, Objective.Orders, (2, 3), (0, 90));
        board.Counters.moveCount = moves;
        board.Swap("3 2", "2 2");
        Assert.True(_world.RunUntil(() => _hud.Ticked.Count > 0, 10));
        Assert.Equal((cheers, !cheers), (_hud.GirlClips.Contains("Girl_Extreme_Happy"), board.Outcome.gameOver));
    }

    [Fact]
    public void Candies_of_ordered_colors_gather_the_matches_beside_them()
    {
        var board = Board("""
            5 2 4 1
            5 1 5 3
            3 3 3 2
            4 5 1 5
            """, Objective.Orders, (4, 90));
        List<BlockManager> match = [board.At("2 0"), board.At("2 1"), board.At("2 2")];
        board.AddCountInAdjacents(match, isFromSwiped: false);
        board.AddCountInAdjacents(match, isFromSwiped: true);
        Assert.Equal("0000 2020 0000 0202", Gathered());
        board.UpdateCandyCounter(board.At("1 0"), increase: true);
        Assert.Equal(3, board.Counters.Reached(4));
        board.UpdateCandyCounter(board.At("1 0"), increase: false);
        Assert.Equal(0, board.Counters.Reached(4));

        board.setVarBeforeMove();
        board.AddCountInAdjacents([board.At("0 2"), board.At("0 3")], isFromSwiped: true);
        Assert.Equal("0000 0010 0000 0000", Gathered());

        string Gathered() => string.Join(' ', board._BlockList.Select(row => string.Concat(row.Select(static cell => cell._Candy!.Count))));
    }

    [Fact]
    public void Beside_a_boss_no_other_goal_shows_or_is_ticked()
    {
        var level = LevelDocument.Read(File.ReadAllText(ContentRoot.File("levels/samples/mole.xml")), "mole");
        var board = BoardText.Build(_world, level with { Objectives = level.Objectives.Adding(Objective.Jelly) });
        board.Hud = _hud;
        board.Goals.Check();
        _world.Run(1);
        Assert.False(board.Rules.IsOpen(Objective.Jelly));
        Assert.Empty(_hud.Ticked);
        Assert.NotEmpty(board.Goals.Listed);
        Assert.All(board.Goals.Listed, static listed => Assert.Equal(Objective.FirstBoss, listed.Goal.Objective));
    }

    [Theory]
    [InlineData(Objective.Jelly)]
    [InlineData(Objective.Stone)]
    [InlineData(Objective.Score)]
    public void A_level_is_won_when_its_objective_is_met(Objective objective)
    {
        var board = Board(MatchOfThrees, objective);
        board.Rules.targetScore = 100;
        board.Counters.jellyCounter = board.Counters.stoneCounter = 1;
        board.At("2 0")._BlockType = objective == Objective.Jelly ? 43 : 46;
        board.At("3 0")._BlockType = objective == Objective.Stone ? 14 : 46;
        board.Swap("3 2", "2 2");
        Assert.True(_world.RunUntil(() => board.Outcome.rederIzoreComplete));
        Assert.True(board.Outcome.gameComplete);
        Assert.False(board.Rules.IsOpen(objective));
    }

    [Theory]
    [InlineData("1 46:26 46:26", 22, "Game-Objectives/mixer_6")]
    [InlineData("1 46:26 46:21", 22, "objHoneyComb")]
    [InlineData("1 46:126 2", 45, "Game-Objectives/bag_3")]
    [InlineData("1 46:126 2", 45, "Candy_1_bag3", 71)]
    [InlineData("1 46:126 2", 45, "Game-Objectives/bag_3", 73)]
    [InlineData("1 46:83 2", 31, "objObjectA")]
    public void A_goal_has_the_colour_that_all_its_pieces_share(string drawing, int order, string picture, int? fromTop = null)
    {
        var board = ElementBoard.Read(drawing, level => level.Ordering(new LevelOrder(order, 1)) with
        {
            TopEntries = fromTop is { } kind ? [new TopEntry(kind, 1, [1])] : [],
        });

        var listed = Assert.Single(board.Goals.Listed);
        Assert.Equal(picture, listed.Picture);
        Assert.NotNull(ShippedContent.All.Pictures.Find(picture, "Game-Objectives"));
    }
}
