using Tundrelle.Game.Board.Elements.Mixer;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class MixerTests
{
    [Theory]
    [InlineData("46:23", 0, new[] { 5, 1, 5 })]
    [InlineData("46:23", 3, new[] { 3, 0, 5 })]
    [InlineData("46:23", 8, new[] { 0, 0, 5 })]
    [InlineData("41:23", 0, new[] { 5, 1, 5 })]
    [InlineData("11:23", 0, new[] { 4, 2, 5 })]
    public void A_candy_fills_the_fullest_open_mixer_of_its_colour_first(string second, int badge, int[] needs)
    {
        var board = CollectorBoard.Roofed($"3 1 46:23 {second} 46:21", static level => level with { Counters = new() { ColorBlasts = [5, 2] } });
        board.At("1 0")._Candy!.Count = badge;
        board.Match("1 0");
        Assert.Equal(needs, board.Needs());
    }

    [Fact]
    public void A_full_mixer_blasts_its_square_spares_another_mixer_and_feeds_it_nothing_of_itself()
    {
        var board = CollectorBoard.Roofed("""
            1 2 4 5 3
            2 46:23 46:23 1 2
            4 5 1 2 4
            """, static level => level.Ordering(new LevelOrder(MixerElement.Order.OrderKind, 2)) with { Counters = new() { ColorBlasts = [1, 5] } });
        board.PlayMatch("1 4");

        Assert.Equal([5], board.Needs());
        Assert.Equal(15 - 1 - 8, board.GetAllBlocks().Count);
        Assert.Equal((1, 5000 + 9 * 25), (board.Goals.Left(MixerElement.Order), board.Counters.levelScore));
    }

    [Fact]
    public void What_is_missing_is_the_need_of_the_fullest_mixers_that_are_still_wanted()
    {
        var board = CollectorBoard.Roofed("3 1 46:23 46:22 46:21", static level => level with { Counters = new() { ColorBlasts = [5, 2, 9] } });
        var mixers = Assert.Single(board.Elements.Present.OfType<MixerElement>());
        Assert.Equal([2, 7, 16, null], Enumerable.Range(1, 4).Select(pieces => mixers.UnitsLeft(MixerElement.Order, pieces)));
        Assert.Null(mixers.UnitsLeft(Objective.Flower, 1));
    }

    [Fact]
    public void A_mixer_behind_wire_bursts_and_leaves_nothing_of_itself()
    {
        var board = CollectorBoard.Roofed("3 1 41:23", static level => level with { Counters = new() { ColorBlasts = [1] } });
        board.PlayMatch("1 0");
        Assert.False(board.Has<MixerPiece>());
    }

    [Fact]
    public void A_burst_mixer_counts_for_its_colour_and_the_goal_shows_it()
    {
        var board = CollectorBoard.Roofed("3 1 46:23 2", static level => level.Ordering(new LevelOrder(2, 9)) with { Counters = new() { ColorBlasts = [1] } });
        var hud = new RecordingHud();
        board.Hud = hud;
        board.PlayMatch("1 0");
        Assert.Equal((2, 9 - 2), hud.Counted[^1]);
    }

    [Fact]
    public void Mixers_from_the_top_take_their_counts_in_turn()
    {
        var board = ElementBoard.Read("1\n2\n3\n4", static level => level with { TopEntries = [new(18, 3, [1]) { Counters = [40, 60] }] });
        board.PassMove();
        for (int i = 0; i < 3; i++)
            board.PlayMatch("3 0");
        Assert.Equal([(7, 40), (7, 60), (7, 60)], board.All<MixerPiece>().Select(static mixer => (mixer.Candy.Color, mixer.Total)));
    }
}
