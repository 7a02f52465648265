using Tundrelle.Game.Board.Elements.Mine;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Elements;

public class MineTests
{
    [Theory]
    [InlineData(Strike.Cascade, 125)]
    [InlineData(Strike.Blast, 175)]
    public void Four_hits_take_a_layer_each_and_the_fifth_pays_nothing(Strike strike, int score)
    {
        var board = ElementBoard.Read("1 46:10 2");
        var mine = board.All<MinePiece>()[0];

        var seen = Enumerable.Range(0, 5).Select(_ => (board.Deal(strike), mine.Layers));

        Assert.Equal([(score, 4), (score, 3), (score, 2), (score, 1), (25, 1)], seen);
    }

    [Fact]
    public void Ready_mines_blow_their_chain_once_and_clear_its_neighbours()
    {
        var board = ElementBoard.Read("""
            1 46:10 46:10 2     3
            4 5     46:10 32:0  4
            1 2     3     46:10 5
            """, static level => level.Ordering(new LevelOrder(24, 0)));
        Assert.Equal(4, board.Goals.Left(LevelGoal.Order(24)));
        for (int hit = 0; hit < MinePiece.FullLayers; hit++)
        {
            board.Deal(Strike.Blast, "0 1");
            board.Deal(Strike.Blast, "1 2");
        }
        board.ForgetHits();
        board.Counters.levelScore = 0;

        board.Start(board.Elements.Get<MineElement>().Blow());
        board.World.Run(1);

        Assert.Equal(["0_4", "1_0", "1_4", "2_0", "2_1", "2_3", "2_4"], board.GetAllBlocks().Select(static cell => $"{cell._RowID}_{cell._ColumnID}"));
        Assert.Equal((3, 0), (board.Counters.Reached(24), board.Counters.stoneCounter));
        Assert.Equal(3 * 200 + 4 * 25, board.Counters.levelScore);
        Assert.Equal(MinePiece.FullLayers, Assert.Single(board.All<MinePiece>()).Layers);
    }

    [Fact]
    public void The_swap_that_deals_the_fifth_hit_wins_the_level_in_the_same_move()
    {
        var board = ElementBoard.Read("1 1 2 1\n3 46:10 4 5", static level => level.Ordering(new LevelOrder(24, 0)));
        for (int hit = 1; hit < MinePiece.FullLayers; hit++)
            board.Deal(Strike.Blast, "1 1");
        board.ForgetHits();

        board.Swap("0 3", "0 2");

        Assert.True(board.World.RunUntil(() => board.Outcome.gameComplete, 30));
    }

    [Fact]
    public void Ropes_lead_right_and_down_to_touching_mines()
    {
        var board = ElementBoard.Read("46:10 46:10 1\n2 46:10 3\n46:10 4 5", isSeen: true);

        var ropes = board.All<MinePiece>().Select(static mine => (mine.View!.Find("rope-r")!.Active, mine.View!.Find("rope-d")!.Active));

        Assert.Equal([(true, false), (false, true), (false, false), (false, false)], ropes);
    }
}
