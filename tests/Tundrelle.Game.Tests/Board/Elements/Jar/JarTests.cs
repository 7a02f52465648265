using Tundrelle.Game.Board.Elements.Jar;
using Tundrelle.Game.Board.Elements.Pretzel;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class JarTests
{
    [Theory]
    [InlineData(0, new[] { 4, 1 }, 275)]
    [InlineData(2, new[] { 3, 0 }, 675)]
    public void A_pretzel_and_its_badge_fill_the_fullest_jar_first(int badge, int[] needs, int score)
    {
        var board = CollectorBoard.Roofed("46:154 46:153 46:153", static level => level with { Counters = new() { Jars = [4, 2] } });
        board.At("1 0")._Candy!.Count = badge;
        board.Match("1 0");
        Assert.Equal(needs, board.Needs());
        Assert.Equal(score, board.Counters.levelScore);
    }

    [Fact]
    public void Swapped_pretzels_match_and_the_full_jar_wins_the_level()
    {
        var board = CollectorBoard.Roofed("46:154 46:154 1 46:154 46:153",
            static level => level.Ordering(new LevelOrder(JarElement.Order.OrderKind, 1)) with { Counters = new() { Jars = [3] } });
        board.Swap("1 3", "1 2");
        board.Rest();
        Assert.True(board.Outcome.gameComplete);
        Assert.False(board.Has<JarPiece>());
    }

    [Theory]
    [InlineData(1, true, 1, false)]
    [InlineData(2, true, 2, true)]
    [InlineData(2, false, 0, false)]
    public void Two_matches_of_a_swap_beside_a_pretzel_collect_it(int matches, bool bySwap, int badge, bool isCollected)
    {
        var board = CollectorBoard.Roofed("1 46:154 2");
        for (int i = 0; i < matches; i++)
            board.AddCountInAdjacents([board.At($"1 {2 * i}")], bySwap);
        Assert.Equal((badge, 250 * badge), (board.All<PretzelPiece>()[0].Candy.Count, board.Counters.levelScore));
        Assert.Equal(isCollected, board.Work.matchedBlock.Contains(board.At("1 1")));
    }

    /// <summary>The line of fives beside them comes first. If the badge from the last move still counted, it would take one pretzel alone.</summary>
    [Fact]
    public void Pretzels_that_a_swap_lines_up_beside_its_other_match_go_together()
    {
        var board = CollectorBoard.Roofed("""
            1 46:153 3 46:154
            2 3 4 46:154
            5 5 46:154 5
            """, static level => level with { Counters = new() { Jars = [9] } });
        board.At("2 3")._Candy!.Count = 1;
        board.Swap("3 2", "3 3");
        board.Rest();
        Assert.False(board.Has<PretzelPiece>());
        Assert.Equal([9 - (1 + 2 + 2)], board.Needs());
    }

    [Fact]
    public void A_full_jar_under_wire_leaves_a_plain_candy()
    {
        var board = CollectorBoard.Roofed("46:154 41:153", static level => level with { Counters = new() { Jars = [1] } });
        board.PlayMatch("1 0");
        Assert.True(board.At("1 1") is { _BlockType.IsPlayable: true, _Candy: { IsPlain: true, Piece: null } });
        Assert.Equal(1, board.Counters.Reached(JarElement.Order.OrderKind));
    }

    [Theory]
    [InlineData("2", new[] { 8 })]
    [InlineData("46:153", new[] { 5 })]
    public void A_jar_enters_out_of_turn_only_when_the_board_has_none(string other, int[] needs)
    {
        var board = ElementBoard.Read($"1 {other}", static level => level with { TopEntries = [new(94, 2, [30]) { Counters = [8] }] });
        board.PlayMatch("0 0");
        Assert.Equal(needs, board.Needs());
    }
}
