using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Level.Reading;

public class LevelReaderTests
{
    private readonly World _world = new();

    [Fact]
    public void A_level_opens_still_full_and_without_a_ready_match()
    {
        GameProcess.Begin(_world, LevelDocument.OfSide(9) with { Limits = new LevelLimits { Colors = 4, Stars = [0, 7000, 0] } }, "test");
        Assert.True(_world.RunUntil(() => GameProcess.instance!.introDone, 20));
        var board = GamePlay.instance!;
        Assert.Equal(81, board.Cells.Count());
        Assert.All(board.Cells, cell =>
        {
            Assert.NotNull(cell._Candy);
            Assert.Empty(board.GetAllMatchedAdjacentCandys(cell));
        });
        Assert.Equal(4, GameProcess.instance!.ColorComb.Count);
        Assert.Equal(25, GamePlay.instance!.Counters.moveCount);
        Assert.Equal([10000, 7000, 50000], board.Rules.starTarget);
        Assert.True(InputController.canInput);
        Assert.Equal(0, _world.Log.ErrorCount);
    }

    [Fact]
    public void Layers_are_counted_by_the_kind_of_cell()
    {
        GameProcess.Begin(_world, LevelDocument.FromText("3:0 14:0 ? .\n42:0 43:0 40:0 30:0\n? 1 2 #"), "test");
        _world.Run(0.1);
        var rules = GamePlay.instance!.Rules;
        Assert.Equal(2 + 0 + 2 + 1 + 1 + 2, rules.totalJelly);
        Assert.Equal(4 + 1 + 1, rules.totalStone);
    }

    [Fact]
    public void What_the_board_does_not_know_is_refused_before_anything_is_built()
    {
        _world.Log.Sink = _ => { };
        var session = GameProcess.Begin(_world, LevelDocument.FromText("? ? ?\n? 49:0 ?"), "Level-7");
        _world.Run(0.1);
        Assert.Contains("Level-7", session.Failure);
        Assert.Empty(GamePlay.instance!.Cells);
        Assert.True(InputController.canInput);
    }
}
