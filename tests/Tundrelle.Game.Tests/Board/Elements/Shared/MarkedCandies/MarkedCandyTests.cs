using Tundrelle.Game.Board.Elements.Bomb;
using Tundrelle.Game.Board.Elements.Cherry;
using Tundrelle.Game.Board.Elements.Painter;
using Tundrelle.Game.Board.Elements.SurpriseCandy;
using Tundrelle.Game.Board.Match;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class MarkedCandyTests
{
    private const int Cherries = 32;

    [Theory]
    [InlineData(17, LevelMode.Time, false, 13, 0, 25)]
    [InlineData(17, LevelMode.Moves, false, -1, 10, 25)]
    [InlineData(18, LevelMode.Moves, false, -1, 15, 775)]
    [InlineData(18, LevelMode.Moves, true, -1, 10, 775)]
    [InlineData(18, LevelMode.Time, false, 10, 0, 775)]
    public void A_bonus_candy_gives_what_its_level_is_counted_in_until_that_is_decided(int id, LevelMode mode, bool isWon, int seconds, int moves, int score)
    {
        var board = ElementBoard.Read($"46:{id} 2 3\n2 3 1\n3 1 2",
            level => level with { Limits = level.Limits with { Mode = mode, Limit = 10 }, Counters = new() { AddedTime = 3 } }, isSeen: true);
        board.Outcome.gameComplete = isWon;
        int made = board.Counters.MovesMade;
        board.RemoveCandy("0 0");
        Assert.Equal((seconds, moves, score, made), (board.Counters.timeCounter, board.Counters.moveCount, board.Counters.levelScore, board.Counters.MovesMade));
        Assert.Null(board.At("0 0")._Candy);
    }

    [Fact]
    public void A_moves_candy_that_was_a_prize_saves_the_last_move()
    {
        var board = LargeBoard.Read();
        board.Counters.moveCount = 1;
        board.Start(board.AddPowerEffectToCandy(board.At("0 0"), SpecialType.MovesAdd));
        board.RemoveCandy("0 0");
        board.PlayOut();
        Assert.Equal((5, false), (board.Counters.moveCount, board.Outcome.gameOver));
    }

    [Theory]
    [InlineData(83, 3)]
    [InlineData(87, 1)]
    [InlineData(84, 1)]
    [InlineData(76, 1)]
    public void A_tap_gives_a_slice_of_cake_the_levels_next_colour_and_leaves_a_pudding_alone(int id, int color)
    {
        var board = ElementBoard.Read($"46:{id} 1 1\n3 3 5\n5 5 3");
        board.Session.ColorComb.Clear();
        board.Session.ColorComb.AddRange([1, 3, 5]);
        var treat = board.At("0 0")._Candy!;
        board.Start(board.Session.triggerThis(board.At("0 0")));
        board.World.Run(3);
        Assert.Same(treat, board.At("0 0")._Candy);
        Assert.Equal((color, 0), (treat.Color, board.Counters.MovesMade));
    }

    [Fact]
    public void A_special_made_of_a_moves_candy_loses_its_badge()
    {
        var board = ElementBoard.Read("46:18 2 3\n2 3 1\n3 1 2");
        board.Start(board.AddPowerEffectToCandy(board.At("0 0"), SpecialType.Wrapped));
        Assert.Null(board.At("0 0")._Candy!.Piece);
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void A_cherry_counts_once_although_its_candy_becomes_a_special(bool byMatch, int pickedAtOnce)
    {
        var board = LargeBoard.Read(static level => level.Ordering(new LevelOrder(Cherries, 5)));
        board.Elements.Get<CherryElement>().GenerateCherry(board.At("3 3")._Candy!, 6);
        board.Start(board.AddPowerEffectToCandy(board.At("3 3"), SpecialType.StripeUp, downgrade: byMatch));
        Assert.Equal(pickedAtOnce, board.Counters.Reached(Cherries));
        board.RemoveCandy("3 3");
        board.PlayOut();
        Assert.Equal(1, board.Counters.Reached(Cherries));
    }

    [Theory]
    [InlineData(92, 32, 3)]
    [InlineData(83, 31, 2)]
    [InlineData(76, 30, 2)]
    public void A_match_collects_a_marked_candy_and_only_the_one_with_a_cherry_counts_for_its_colour(int id, int order, int blues)
    {
        var board = ElementBoard.Read($"46:{id} 1 2 1\n2 3 4 5\n3 4 5 2");
        board.Swap("0 3", "0 2");
        board.BeforeTheFall();
        Assert.Equal((1, blues), (board.Counters.Reached(order), board.Counters.Reached(0)));
    }

    [Theory]
    [InlineData(83, 31, 0)]
    [InlineData(76, 30, 1)]
    public void A_stripe_takes_a_pudding_but_no_slice_of_cake(int id, int order, int collected)
    {
        var board = ElementBoard.Read($"46:13 2 46:{id}\n2 3 4\n3 4 5");
        board.RemoveCandy("0 0");
        Assert.Equal(collected, board.Counters.Reached(order));
    }

    [Fact]
    public void Candies_fall_past_a_star_and_rest_on_its_exit()
    {
        var board = ElementBoard.Read("1 2 3\n46:123 3 4\n. 4 5\n59:0 5 1\n. 1 2", isSeen: true);
        var top = board.At("0 0")._Candy;
        board.HitCells("1 0", "3 0");
        board.UpdateThisColumn(0);
        Assert.Equal((CandyKind.Star, top, 59, null), (board.At("1 0")._Candy!.Kind, board.At("2 0")._Candy, (int)board.At("3 0")._BlockType, board.At("4 0")._Candy));
    }

    [Theory]
    [InlineData(1, "23 13 03")]
    [InlineData(2, "34 36")]
    [InlineData(3, "43 53 63")]
    [InlineData(4, "32 31 30")]
    public void A_painter_that_was_hit_stays_and_paints_the_plain_candies_of_its_line(int direction, string cells)
    {
        var board = LargeBoard.Read();
        var painters = board.Elements.Get<PainterElement>();
        var painter = painters.GenerateObjD(board.At("3 3")._Candy!, direction);
        board.Start(board.AddPowerEffectToCandy(board.At("3 5"), SpecialType.Wrapped, candyNo: 7));
        board.RemoveCandy("3 3");
        painters.Paint();

        Assert.Equal(cells.Split(' ').Select(board.At), board.Work.affectedBlockTemp);
        Assert.Single(board.Work.affectedBlockTemp.DistinctBy(static cell => cell._Candy!.Color));
        Assert.Equal((7, board.At("3 3")), (board.At("3 5")._Candy!.Color, painter.Cell));
    }

    [Fact]
    public void The_cascade_takes_a_painted_line_in_the_same_move()
    {
        var board = LargeBoard.Read();
        board.Elements.Get<PainterElement>().GenerateObjD(board.At("0 3")._Candy!, direction: 2);
        board.RemoveCandy("0 3");
        board.PlayOut();
        Assert.True(Enumerable.Range(0, Candy.Colors).Sum(board.Counters.Reached) >= 3);
        Assert.Equal(1, board.Counters.MovesMade);
    }

    [Theory]
    [InlineData(2, false, true)]
    [InlineData(3, false, false)]
    [InlineData(2, true, false)]
    [InlineData(0, false, false)]
    public void A_bomb_that_reaches_zero_loses_the_level(int count, bool isRemoved, bool isLost)
    {
        var board = LargeBoard.Read(level => level with { Counters = new() { Bomb = count } }, isSeen: true);
        board.Elements.Get<BombElement>().GenerateBomb(board.At("0 0")._Candy!);
        board.PassMove();
        if (isRemoved)
            board.RemoveCandy("0 0");
        board.PassMove();
        Assert.Equal(isLost, board.Outcome.gameOver);
    }

    [Theory]
    [InlineData(1, 4, CandyKind.ColorBomb, 2000 + 500)]
    [InlineData(3, 11, CandyKind.MovesAdd, 9000)]
    public void A_surprise_candy_opens_in_the_step_after_its_last_hit(int count, int power, CandyKind kind, int score)
    {
        var board = LargeBoard.Read(level => level with { Prizes = new() { Surprise = [new(power, 100)] }, Counters = new() { MultiMatches = [count] } }, isSeen: true);
        var candy = board.At("0 0")._Candy!;
        board.Elements.Get<SurpriseCandyElement>().GenerateSurprisePowerCandy(candy, 1);
        for (int hit = 0; hit < count; hit++)
        {
            Assert.Equal(CandyKind.SurprisePower, candy.Kind);
            board.RemoveCandy("0 0");
            board.PlayOut();
        }
        Assert.Equal((kind, 25 * count + score, 1), (candy.Kind, board.Counters.levelScore, board.Counters.Reached(20)));
    }
}
