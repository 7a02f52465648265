using Tundrelle.Game.Board.Elements.Fridge;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Elements;

public class FridgeTests
{
    [Theory]
    [InlineData(109, Strike.Swipe, 525, null)]
    [InlineData(109, Strike.Blast, 1225, null)]
    [InlineData(109, Strike.Cascade, 0, true)]
    [InlineData(110, Strike.Swipe, 25, false)]
    [InlineData(110, Strike.Blast, 25, false)]
    [InlineData(110, Strike.Hammer, 25, true)]
    public void Only_an_open_one_breaks_and_never_by_a_cascade(int id, Strike strike, int score, bool? isOpen)
    {
        var board = ElementBoard.Read($"1 46:{id} 2");

        Assert.Equal(score, board.Deal(strike));

        Assert.Equal(isOpen, board.All<FridgePiece>().SingleOrDefault()?.IsOpen);
        Assert.Equal(isOpen is null ? 1 : 0, board.Counters.Reached(25));
    }

    [Fact]
    public void Every_move_toggles_all_of_them()
    {
        var board = ElementBoard.Read("46:109 1 46:110", isSeen: true);

        board.PassMove();

        Assert.Equal([false, true], board.All<FridgePiece>().Select(static fridge => fridge.IsOpen));
    }

    [Theory]
    [InlineData(38, true)]
    [InlineData(39, false)]
    public void One_from_the_top_has_its_state_when_the_move_has_ended(int kind, bool isOpen)
    {
        var board = ElementBoard.Read("1 . 2", level => level with { TopEntries = [new TopEntry(kind, 1, [1]) { Counters = [1] }] });
        board.Top.PushFront(kind);

        board.LetFall();

        Assert.Equal(isOpen, Assert.Single(board.All<FridgePiece>()).IsOpen);
    }

    [Theory]
    [InlineData(2, 3)]
    [InlineData(5, 1)]
    public void The_goal_shows_the_stored_ice_cream_and_the_next_level_gets_another(int stored, int next)
    {
        var world = new World(new WorldOptions { Content = ShippedContent.All, Headless = true });
        world.Preferences.SetInt("EMOpenCloseObj", stored);

        var board = BoardText.Build(world, LevelDocument.FromText("1 2").Ordering(new LevelOrder(25, 1)));

        Assert.Equal($"fridge-Ice-cream_{stored}", Assert.Single(board.Goals.Listed).Picture);
        Assert.Equal(next, world.Preferences.GetInt("EMOpenCloseObj"));
    }
}
