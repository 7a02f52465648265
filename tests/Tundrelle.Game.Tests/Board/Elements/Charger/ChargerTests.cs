using Tundrelle.Game.Board.Elements.Charger;
using Tundrelle.Game.Board.Match;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class ChargerTests
{
    [Theory]
    [InlineData(1, 3)]
    [InlineData(2, 5)]
    [InlineData(3, 9)]
    [InlineData(4, 7)]
    public void A_full_charger_fires_its_special(int power, int cleared)
    {
        var board = CollectorBoard.Roofed("""
            1 2 4 5 3
            2 46:169 5 1 2
            4 5 1 2 4
            """, level => level with { Counters = new() { PowerChargers = [1], PowerChargerPowers = [power] } });
        board.PlayMatch("1 4");
        Assert.False(board.Has<ChargerPiece>());
        Assert.Equal(15 - 1 - cleared, board.GetAllBlocks().Count);
    }

    [Fact]
    public void A_special_that_lies_in_a_line_goes_with_that_line()
    {
        var board = CollectorBoard.Roofed("3 46:169 3 1 3", static level => level with { Counters = new() { PowerChargers = [1], PowerChargerPowers = [1] } });
        board.PlayMatch("1 4");
        Assert.Equal(". . . 1 .", BoardText.Write(board).Split('\n')[1]);
    }

    [Fact]
    public void A_candy_gives_one_unit_once_and_again_after_it_was_recycled()
    {
        var board = CollectorBoard.Roofed("3 1 46:169");
        var cell = board.At("1 0");
        var candy = cell._Candy!;
        candy.Count = 3;
        board.UpdateCandyCounter(cell, increase: true);
        board.Match("1 0");
        Assert.Equal([4], board.Needs());

        board.World.Run(1);
        cell._Candy = candy;
        board.UpdateCandyCounter(cell, increase: true);
        Assert.Equal([3], board.Needs());
    }

    [Fact]
    public void A_charger_keeps_its_place_and_its_jelly()
    {
        var board = CollectorBoard.Roofed("43:169\n1");
        board.HitCell("1 0");
        board.PlayMatch("2 0");
        Assert.True(board.At("1 0") is { JellyLayers: 1, _Candy.Piece: ChargerPiece });
    }

    [Fact]
    public void Missing_counts_are_ones_and_missing_powers_never_a_plus()
    {
        var board = CollectorBoard.Roofed(string.Join(' ', Enumerable.Repeat("46:167", 12)), static level => level with { Counters = new() { PowerChargers = [7] } });
        Assert.Equal([7, .. Enumerable.Repeat(1, 11)], board.Needs());
        Assert.Equal([SpecialType.StripeUp, SpecialType.StripeSide, SpecialType.Wrapped], board.All<ChargerPiece>().Select(static charger => charger.Power).Distinct().Order());
    }
}
