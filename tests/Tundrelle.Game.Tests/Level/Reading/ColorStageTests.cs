using Tundrelle.Game.Tests.Board.Elements;

namespace Tundrelle.Game.Tests.Level.Reading;

public sealed class ColorStageTests
{
    [Fact]
    public void The_shares_change_with_the_moves_and_the_needed_colour_stays()
    {
        var board = ElementBoard.Read("6 #", level => level with
        {
            Limits = level.Limits with { Limit = 20 },
            Colors = new() { Stages = [new(2, [40, 0, -1, -1, 0, 0, 0]), new(3, [0, 30, 0, 0, 30, 0, -1])], OthersJoin = false },
        });
        var shares = new List<string>();
        for (int move = 0; move < 4; move++)
        {
            board.PassMove();
            shares.Add(string.Join(' ', board.Session.ColorCombProb));
        }
        Assert.Equal(["40 0 20 20 0 20 0", "0 30 0 0 30 20 20", "0 30 0 0 30 20 20", "0 30 0 0 30 20 20"], shares);
        Assert.Equal([2, 5, 6, 7], Enumerable.Range(0, 200).Select(_ => board.Session.GetRandomCandyNo()).Distinct().Order());
    }

    [Fact]
    public void The_shares_of_a_last_stage_without_a_move_hold_to_the_end()
    {
        var board = ElementBoard.Read("1 #", static level => level with
        {
            Limits = level.Limits with { Limit = 20 },
            Colors = new() { Stages = [new(10, [0, 0, 0, 40, 30, 30, 0]), new(0, [50, 30, 20, 0, 0, 0, 0])] },
        });
        for (int move = 0; move < 10; move++)
            board.PassMove();
        int[] drawn = [.. Enumerable.Range(0, 200).Select(_ => board.Session.GetRandomCandyNo())];
        Assert.Equal([100, 60, 40], Enumerable.Range(1, 3).Select(color => drawn.Count(candy => candy == color)));
    }

    [Theory]
    [InlineData(99_999_999)]
    [InlineData(int.MaxValue)]
    public void A_stage_without_an_end_takes_little_memory_and_keeps_its_shares(int lastMove)
    {
        var board = ElementBoard.Read("1 #", level => level with { Colors = new() { Stages = [new(lastMove, [50, 30, 20, 0, 0, 0, 0])] } });
        Assert.Equal([5000, 3000, 2000], Enumerable.Range(1, 3).Select(color => board.Session.ProbabilityPoolBackup.Count(candy => candy == color)));
    }
}
