using Tundrelle.Game.Board.Elements.Rocket;
using static Tundrelle.Game.Tests.Board.Elements.ElementBoard;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class RocketAndWormTests
{
    [Theory]
    [InlineData(1, new[] { "2 3", "3 3", "4 3" }, 92, 4000)]
    [InlineData(2, new[] { "2 3", "3 3" }, 95, 2500)]
    [InlineData(3, new[] { "2 3", "2 4" }, 95, 2500)]
    public void A_rocket_fires_when_its_last_layer_is_gone(int shape, string[] cells, double health, int score)
    {
        var board = MoleBoard.Read(objects: new() { Bears = [new(Shaped(2, 3, shape), false)] });
        Assert.Equal(2 * cells.Length, board.Counters.jellyCounter);
        board.PlayHits(1, cells);
        board.PlayHits(1, cells[1..]);
        Assert.Equal(100, board.Mole().Health);

        board.PlayHits(1, cells[0]);
        Assert.Equal((health, health == 92), (board.Mole().Health, board.Mole().IsStunned));
        Assert.Equal((score, 0), (board.Counters.levelScore, board.Counters.jellyCounter));
        Assert.All(board.Cells, static cell => Assert.Null(cell.Cover));
    }

    [Theory]
    [InlineData(3, new[] { "2 0", "2 1", "2 2" }, 90, 94)]
    [InlineData(4, new[] { "2 0", "2 1" }, 90, 92)]
    [InlineData(3, new[] { "2 0", "2 1", "2 2" }, 99, 100)]
    public void A_freed_worm_heals_the_mole_who_throws_once_although_an_attack_is_due_too(int shape, string[] cells, double before, double after)
    {
        var board = MoleBoard.Read(MoleBoard.Tame with { AttackIntervals = [1] }, new() { Worms = [Shaped(2, 0, shape)] });
        board.Mole().reduceMoleHealth(100 - before);
        var throws = board.NoteThrows();
        board.PlayHits(2, cells);

        Assert.Equal(after, board.Mole().Health);
        Assert.Single(throws);
        Assert.Equal((500 * cells.Length, 0), (board.Counters.levelScore, board.Counters.jellyCounter));
    }

    [Fact]
    public void A_stunned_mole_answers_a_worm_too()
    {
        var board = MoleBoard.Read(objects: new() { Worms = [Shaped(2, 0, 4)] });
        board.Start(board.Mole().OnRocketPopPower());
        board.Rest();
        var throws = board.NoteThrows();
        board.PlayHits(2, "2 0", "2 1");
        Assert.Single(throws);
    }

    [Fact]
    public void A_cell_that_both_claim_has_the_worms_glass_and_must_be_cleared_for_both()
    {
        var board = MoleBoard.Read(objects: new() { Bears = [new(Shaped(2, 0, 2), false)], Worms = [Shaped(2, 0, 4)] }, isSeen: true);
        Assert.EndsWith("big_worm_glass_1", board.At("2 0")._BlockInnerSprite!.PictureName);
        Assert.Equal(6, board.Counters.jellyCounter);

        board.PlayHits(2, "2 0", "3 0");
        Assert.Empty(board.Elements.Get<RocketElement>().Lying);
        Assert.NotNull(board.At("2 0").Cover);
    }
}
