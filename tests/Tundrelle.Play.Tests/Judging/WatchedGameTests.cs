using Tundrelle.Levels.Composing;
using Tundrelle.Play.Games;
using Tundrelle.Play.Judging;
using Tundrelle.Play.Tests.Levels;
using Xunit;

namespace Tundrelle.Play.Tests.Judging;

public class WatchedGameTests
{
    /// <summary>Portals turn the gaps between two rooms into cells that stop falls.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("<teleportBlocks>2_0;4_0;2_1;4_1;2_2;4_2;2_3;4_3;2_4;4_4</teleportBlocks>")]
    public void A_room_full_of_walnuts_has_no_move(string portals)
    {
        string[] cells = [.. Enumerable.Repeat("46,46,46,46,46", 3), "0,0,0,0,0", .. Enumerable.Repeat("32,32,32,32,32", 3)];

        var game = Play(cells, [.. cells.Select(static _ => "0,0,0,0,0")], portals);

        Assert.NotEmpty(game.Moves);
        Assert.All(game.Moves, static move => Assert.True(move.LeavesRoomIdle));
    }

    [Fact]
    public void Cells_under_thick_walls_stay_bare_once_they_are_cleared()
    {
        string[] cells = [.. Enumerable.Repeat("46,46,46,46,46", 4), "23,23,23,23,23", "23,23,23,23,23", "0,46,46,46,0"];

        Assert.Equal(3, Play(cells, [.. Enumerable.Repeat("0,0,0,0,0", 6), "0,1,1,1,0"]).BareCells);
    }

    [Fact]
    public void No_move_is_in_vain_where_the_boss_has_no_health()
    {
        var board = Boards.Fill(string.Join('\n', Enumerable.Repeat(". . . . . . . .", 8)), "goal small-yeti:2");

        var game = WatchedGame.PlayMany(LevelChoice.OfRecipe(Recipe.Plain(board, 5) with { Limit = 15 }), games: 1, firstSeed: 1, jobs: 1)[0];

        Assert.True(game.Moves.Count > 5);
        Assert.Equal(0, game.VainMoves);
    }

    private static WatchedGame Play(string[] cells, string[] candies, string portals = "")
    {
        string text = $"""
            <Level>
              <Block>{string.Concat(cells.Select(static row => $"<BlockTag>{row}</BlockTag>"))}</Block>
              <Candy>{string.Concat(candies.Select(static row => $"<CandyTag>{row}</CandyTag>"))}</Candy>
              <NoOfColors>5</NoOfColors>
              <Mode>Moves</Mode>
              <NoOfMoves>3</NoOfMoves>
              <Star>1000,2000,3000</Star>
              <Objectives>False,False,True</Objectives>
              <Orders><No>0</No><Counts>99</Counts></Orders>
              {portals}
            </Level>
            """;
        return WatchedGame.PlayMany(LevelChoice.Read("board", 1, text, "board.xml"), games: 1, firstSeed: 1, jobs: 1)[0];
    }
}
