using Tundrelle.Game.Board.Elements.PartyPack;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Elements;

public class PartyPackTests
{
    [Fact]
    public void Packs_take_the_counts_of_the_level_in_turn_and_then_five()
        => Assert.Equal([7, 1, 5], Read("46:99 46:99 46:99", 7, 1).All<PartyPackPiece>().Select(static pack => pack.Left));

    [Fact]
    public void The_lid_lifts_at_half_and_the_last_match_pays_once()
    {
        var board = Read("1 46:99 2", 5);
        var pack = board.All<PartyPackPiece>()[0];

        var seen = Enumerable.Range(0, 6).Select(_ => (board.Deal(Strike.Cascade), pack.Left, pack.IsAjar));

        Assert.Equal([(0, 4, false), (0, 3, false), (0, 2, true), (0, 1, true), (500, 0, true), (0, 0, true)], seen);
    }

    [Fact]
    public void Three_packs_of_one_colour_do_not_match()
    {
        var board = Read("46:99 46:99 46:99");
        board.All<PartyPackPiece>().ForEach(static pack => pack.Candy.Color = 1);

        Assert.Empty(board.GetAllMatchedAdjacentCandys(board.At("0 1")));
    }

    [Theory]
    [InlineData(2, CandyKind.StripeSide, 1350 + 150)]
    [InlineData(3, CandyKind.Wrapped, 2700 + 300)]
    [InlineData(4, CandyKind.ColorBomb, 4500 + 500)]
    [InlineData(9, CandyKind.Plus, 3150 + 350)]
    [InlineData(10, CandyKind.MovesAdd, 0)]
    public void A_spent_pack_becomes_the_drawn_special(int prize, CandyKind kind, int score)
    {
        var board = ElementBoard.Read("# 46:99 #", level => level with
        {
            Counters = new() { PartyPacks = [1] },
            Prizes = new() { Surprise = [new WeightedId(prize, 100)] },
        });
        board.Deal(Strike.Blast);
        board.Counters.levelScore = 0;

        board.Start(board.Settle());
        board.World.Run(2);

        Assert.Equal((kind, false), (board.At("0 1")._Candy!.Kind, board.Has<PartyPackPiece>()));
        Assert.Equal((1, score), (board.Counters.Reached(39), board.Counters.levelScore));
    }

    private static GamePlay Read(string drawing, params int[] counts)
        => ElementBoard.Read(drawing, level => level with { Counters = new() { PartyPacks = counts } });
}
