using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class StickTests
{
    /// <summary>The picture at the start and after each of three hits.</summary>
    [Theory]
    [InlineData(false, 0, "stick stick stick stick", 0)]
    [InlineData(true, 0, "stickBreakable1 - - -", 250)]
    [InlineData(true, 3, "stickBreakable stickBreakable stickBreakable1 -", 750)]
    public void A_bar_of_the_level_takes_its_hits(bool isBreakable, int count, string pictures, int score)
    {
        var board = ElementBoard.Read("1 2\n3 4",
            level => level with { Grid = level.Grid with { Sticks = [new LevelStick(new(1, 0), new(0, 0), isBreakable, count)] } }, isSeen: true);
        var stick = board.Rules.groupOfStick.Single();
        Assert.True(board.HasFloor(board.At("0 0")));
        var seen = new List<string>();
        for (int hit = 0; hit <= 3; hit++)
        {
            board.World.Step();
            seen.Add(stick._Stick?.Find<Sprite>("bar")!.PictureName.Split('/')[^1] ?? "-");
            board.Pass.downgradedSticks.Clear();
            if (hit < 3 && stick._Stick is not null)
                board.downgradStick(stick);
        }
        Assert.Equal((pictures, score), (string.Join(' ', seen), board.Counters.levelScore));
    }

    /// <summary>A power may break a bar and nothing else.</summary>
    [Fact]
    public void What_a_broken_bar_held_up_falls()
    {
        var board = ElementBoard.Read("1\n.\n2",
            static level => level with { Grid = level.Grid with { Sticks = [new LevelStick(new(1, 0), new(0, 0), IsBreakable: true, 0)] } });
        board.Work.checkColumns = false;
        Assert.True(board.downgradStick(board.Rules.groupOfStick.Single()));
        board.Rules.groupOfStick.Clear();
        board.Start(board.afterMove(countMove: false, affected: true));
        board.Rest();
        Assert.NotNull(board.At("1 0")._Candy);
    }
}
