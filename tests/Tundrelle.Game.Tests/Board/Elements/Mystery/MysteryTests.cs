using Tundrelle.Game.Board.Elements.Mystery;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class MysteryTests
{
    /// <summary>A red mystery.</summary>
    private const string Mystery = "46:160";

    [Theory]
    [InlineData(7, CandyKind.Plain, 7)]
    [InlineData(8, CandyKind.ColorBomb, 6)]
    [InlineData(17, CandyKind.Wrapped, 6)]
    [InlineData(19, CandyKind.Wrapped, 2)]
    [InlineData(30, CandyKind.Plain, 6)]
    [InlineData(73, CandyKind.Plus, 7)]
    [InlineData(74, CandyKind.StripeSide, 6)]
    [InlineData(83, CandyKind.StripeUp, 1)]
    public void It_opens_to_its_prize_and_stays_on_its_cell(int prize, CandyKind kind, int color)
    {
        var board = Open(new Prizes { PositiveMystery = [new(prize, 100)], PositiveMysteryPercent = 25 });

        var candy = board.At("2 2")._Candy!;
        Assert.Equal((kind, color, null), (candy.Kind, candy.Color, candy.Piece));
    }

    [Theory]
    [InlineData(33, CandyKind.ColorBlast, 2, 22)]
    [InlineData(36, CandyKind.ColorBlast, 6, 22)]
    [InlineData(37, CandyKind.ColorBlast, 5, 22)]
    [InlineData(41, CandyKind.PartyPack, 7, 20)]
    public void An_object_among_the_prizes_has_the_count_of_the_level_and_adds_to_an_order(int prize, CandyKind kind, int count, int order)
    {
        var counts = new PrizeCounts { PartyPack = 7, Hits = [2, null, null, 6, null, null, null, null] };

        var board = Open(new Prizes { PositiveMystery = [new(prize, 100)], PositiveMysteryPercent = 100, Counts = counts }, order);

        var candy = board.At("2 2")._Candy!;
        Assert.Equal((kind, count, 2), (candy.Kind, (int)candy.Piece!.State, board.Goals.Left(LevelGoal.Order(order))));
    }

    [Fact]
    public void It_scores_and_opens_to_a_hazard_when_prizes_are_off()
    {
        var board = Open(new Prizes { PositiveMystery = [new(8, 100)], PositiveMysteryPercent = 0, NegativeMystery = [new(10, 100)], NegativeMysteryPercent = 5 });

        Assert.Equal((30, null, 25 + 350), ((int)board.At("2 2")._BlockType, board.At("2 2")._Candy, board.Counters.levelScore));
    }

    [Theory]
    [InlineData(30, 30, 50)]
    [InlineData(-1, 30, 70)]
    [InlineData(20, -1, 20)]
    [InlineData(-1, -1, 50)]
    [InlineData(80, 40, 70)]
    [InlineData(25, 0, 100)]
    [InlineData(0, 0, 0)]
    public void The_two_sides_add_up_to_100(float good, float bad, float share)
    {
        var prizes = new Prizes { PositiveMystery = [new(8, 100)], PositiveMysteryPercent = good, NegativeMystery = [new(6, 100)], NegativeMysteryPercent = bad };

        Assert.Equal(share, new Surprises(CoverBoard.Around("6", level => level with { Prizes = prizes })).posMysteryProb);
    }

    [Theory]
    [InlineData(SurpriseKind.PositiveBug, CandyKind.Wrapped, 46)]
    [InlineData(SurpriseKind.NegativeBug, CandyKind.Plain, 41)]
    public void The_surprises_of_bugs_have_their_own_lists_and_bring_a_candy(SurpriseKind surprise, CandyKind kind, int code)
    {
        var board = CoverBoard.Around(".", static level => level with { Prizes = new() { PositiveBug = [new(17, 100)], NegativeBug = [new(15, 100)] } });

        new Surprises(board).generateAsPerPro(board.At("2 2"), surprise);

        Assert.Equal((kind, code), (board.At("2 2")._Candy!.Kind, (int)board.At("2 2")._BlockType));
    }

    [Fact]
    public void A_match_of_its_colour_opens_it()
    {
        var board = ElementBoard.Read("2 3 4 5\n3 4 1 2\n46:155 1 5 3", static level => level with
        {
            Prizes = new() { NegativeMystery = [new(23, 100)], NegativeMysteryPercent = 100 },
        });

        board.Swap("1 2", "2 2");
        board.Rest();

        Assert.NotNull(board.At("2 0").Cover);
        Assert.False(board.Has<MysteryPiece>());
    }

    private static GamePlay Open(Prizes prizes, int order = 0)
    {
        var board = CoverBoard.Around(Mystery, level => level.Ordering(new LevelOrder(order, 1)) with { Prizes = prizes });
        board.Start(board.DestroyThisCandy(board.At("2 2")));
        board.World.Run(0.25f);
        Assert.True(board.Has<MysteryPiece>());
        board.World.Run(0.1f);
        return board;
    }
}
