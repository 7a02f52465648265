using Tundrelle.Game.Board.Elements.Ghost;
using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Board.Match;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class GhostTests
{
    [Theory]
    [InlineData(true, new[] { 1, 1, 2, 2 })]
    [InlineData(false, new[] { 0, 0, 0, 0 })]
    public void One_ghost_falls_in_after_every_second_move_of_a_season(bool isSeason, int[] counts)
    {
        var board = LargeBoard.Read();
        board.Elements.Get<GhostElement>().isThemeAvailable = isSeason;
        for (int move = 0; move < counts.Length; move++)
        {
            board.PassMove();
            board.RemoveCandy($"0 {move}");
            board.RemoveCandy($"1 {move}");
            board.Start(board.Settle());
            board.World.Run(10);
            Assert.Equal(counts[move], board.Cells.Count(static cell => cell._Candy?.Kind == CandyKind.Ghost));
        }
    }

    [Theory]
    [InlineData(3, CandyKind.Plain)]
    [InlineData(4, CandyKind.StripeUp)]
    [InlineData(5, CandyKind.Wrapped)]
    public void Matched_ghosts_count_and_their_special_stays_a_ghost(int length, CandyKind special)
    {
        var (board, totals) = Haunted(["1 2", .. ((string[])["0 0", "0 1", "0 3", "0 4"]).Take(length - 1)]);
        var moved = board.At("1 2")._Candy!;
        board.Swap("1 2", "0 2");
        board.BeforeTheFall();
        Assert.Equal(Enumerable.Range(1, length), totals);
        Assert.Equal((special, length > 3), (moved.Kind, moved.Look == CandyLook.Ghost));
        board.Rest();
    }

    [Fact]
    public void A_ghost_does_not_line_up_with_the_colour_that_it_carries()
    {
        var (board, _) = Haunted(["0 0", "0 1"]);
        board.changeCandyColor(board.At("0 2")._Candy!, board.At("0 0")._Candy!.Color);
        Assert.Empty(board.GetAllMatchedAdjacentCandys(board.At("0 2")));
    }

    [Fact]
    public void A_colour_bomb_does_not_pair_with_a_ghosts_special()
    {
        var (board, _) = Haunted(["0 0"]);
        board.Start(board.AddPowerEffectToCandy(board.At("0 0"), SpecialType.StripeUp));
        board.Start(board.AddPowerEffectToCandy(board.At("0 1"), SpecialType.ColorBomb));
        var moves = new MoveFinder(board);
        moves.Search(oneSpecialIsEnough: false);
        Assert.DoesNotContain(moves.PowerProbability, static move => move is { CurrentBlock._Candy.Kind: CandyKind.ColorBomb, SwapingBlock._Candy.Look: CandyLook.Ghost });
        board.Swap("0 1", "0 0");
        board.Rest();
        Assert.Equal((CandyKind.ColorBomb, 0), (board.At("0 1")._Candy!.Kind, board.Counters.MovesMade));
    }

    [Fact]
    public void The_second_of_two_wrapped_ghosts_survives_the_first_blast()
    {
        var (board, _) = Haunted(["3 2", "3 3"]);
        var survivor = board.At("3 2")._Candy!;
        board.Start(board.AddPowerEffectToCandy(board.At("3 2"), SpecialType.Wrapped));
        board.Start(board.AddPowerEffectToCandy(board.At("3 3"), SpecialType.Wrapped));
        board.Swap("3 2", "3 3");
        board.BeforeTheFall();
        Assert.NotNull(board.GetBlockFromCandy(survivor));
        board.Rest();
    }

    private static (GamePlay Board, List<int> Totals) Haunted(string[] cells)
    {
        var board = LargeBoard.Read(isSeen: true);
        var ghosts = board.Elements.Get<GhostElement>();
        var totals = new List<int>();
        ghosts.ShowGhostTournamentParticle = true;
        ghosts.Counted += totals.Add;
        foreach (string cell in cells)
            ghosts.GenerateGhostCandy(board.At(cell)._Candy!);
        return (board, totals);
    }
}
