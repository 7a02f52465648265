using Tundrelle.Game.Board.Elements.Monster;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class MonsterTests
{
    /// <param name="column">One column from the top: M is a monster, N one of another colour.</param>
    [Theory]
    [InlineData("M 2 3", new int[0], "1 0")]
    [InlineData("M N 3 4", new int[0], "1 0, 2 0")]
    [InlineData("M # 46:91 46:12 4", new int[0], "4 0")]
    [InlineData("M 41:2 3", new int[0], "0 0")]
    [InlineData("41:146 2 3", new int[0], "0 0")]
    [InlineData("2 M N", new int[0], "1 0, 2 0")]
    [InlineData("2 3 M", new[] { 1 }, "1 0")]
    [InlineData("2 M N", new[] { 1, 2 }, "0 0, 1 0")]
    public void A_monster_trades_places_with_the_next_candy_that_it_does_not_pass_over(string column, int[] upwards, string places)
    {
        var board = Read(column.Replace(' ', '\n'), new() { Upwards = upwards });
        board.PassMove();
        Assert.Equal(places, board.Places<MonsterPiece>());
    }

    [Fact]
    public void A_stick_stops_it()
    {
        var board = Read("M\n2", new());
        board.PutStick("0 0", "1 0");
        board.PassMove();
        Assert.Equal("0 0", board.Places<MonsterPiece>());
    }

    [Theory]
    [InlineData("2 3\nM 4", new int[0], "0 1")]
    [InlineData("2 M\n3 4", new[] { 1 }, "1 0")]
    public void At_a_teleport_it_goes_through_and_does_not_escape(string drawing, int[] upwards, string place)
    {
        var board = Read(drawing, new() { Upwards = upwards, BottomExits = [0], TopExits = [1] }, static level => level with { Teleports = [new(1, 0), new(0, 1)] });
        board.PassMove();
        Assert.Equal((place, false), (board.Places<MonsterPiece>(), board.Outcome.gameOver));
    }

    [Fact]
    public void A_move_after_they_reach_their_saucers_the_leftmost_escapes_and_the_level_is_lost_without_rescue()
    {
        var board = Read("M 2 N\n3 4 5", new() { BottomExits = [0, 2] });
        board.PassMove();
        Assert.False(board.Outcome.gameOver);
        board.PassMove();
        Assert.Equal(("1 2", true, true), (board.Places<MonsterPiece>(), board.Outcome.gameOver, board.Outcome.noMatchCase));
        Assert.Equal("txt_monster_escaped", board.Outcome.LossText);
    }

    [Fact]
    public void A_match_of_its_colour_collects_it()
    {
        var board = Read("2 3 1\nM 1 4", new(), static level => level.Ordering(new LevelOrder(47, 2)));
        board.Swap("0 2", "1 2");
        board.World.Run(0.5);
        Assert.Equal(60 + 3 * 25 + 2000, board.Counters.levelScore);
        board.Rest();
        Assert.Equal((false, 1), (board.Has<MonsterPiece>(), board.Goals.Left(MonsterElement.Order)));
    }

    [Fact]
    public void Walkers_land_in_the_highest_row_and_flyers_in_the_lowest_until_their_entries_are_used_up()
    {
        var board = Read("1\n2\n3\n4\n5\n1\n2\n3", new() { FromTop = [new(5, 1, [1], 0)], FromBottom = [new(6, 1, [0], 0), new(6, 1, [2], 0)] });
        board.PassMove();
        Assert.Equal("0 0", board.Places<MonsterPiece>());
        board.PassMove();
        Assert.Equal("1 0, 7 0", board.Places<MonsterPiece>());
        board.PassMove();
        Assert.Equal([(6, false, 2), (7, true, 6)], board.All<MonsterPiece>().Select(static monster => (monster.Candy.Color, monster.FliesUp, monster.Cell!._RowID)));
    }

    [Fact]
    public void An_entry_keeps_its_own_idle_moves_when_the_one_before_it_is_used_up()
    {
        var board = Read("1 2\n3 4", new() { FromTop = [new(5, 1, [1], 0), new(6, 3, [0], 2)] });
        board.PassMove();
        board.PassMove();
        board.Smash(board.Places<MonsterPiece>());
        bool[] isThere = [.. Enumerable.Range(0, 3).Select(_ =>
        {
            board.PassMove();
            return board.Has<MonsterPiece>();
        })];
        Assert.Equal([false, false, true], isThere);
    }

    private static GamePlay Read(string drawing, MovingObjects monsters, Func<LevelDocument, LevelDocument>? change = null)
        => ElementBoard.Read(drawing.Replace("M", "46:146").Replace("N", "46:152"), level => (change?.Invoke(level) ?? level) with { MovingObjects = monsters });
}
