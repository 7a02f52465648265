using System.Text.RegularExpressions;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Board.Match;

/// <summary>Shapes that have landed by themselves.</summary>
public class CascadeTests
{
    private readonly World _world = new();

    /// <summary>What stands on the board after the shapes have gone: ~ is a stripe of either kind.</summary>
    [Theory]
    [InlineData("1 1 1 2 / 2 3 2 3", ". . . 2 / 2 3 2 3")]
    [InlineData("1 1 1 1 / 2 3 2 3", "1~ . . . / 2 3 2 3")]
    [InlineData("1 1 1 1 1 / 2 3 2 3 2", "1B . . . . / 2 3 2 3 2")]
    [InlineData("1 1 2 / 1 1 3 / 2 3 2", "1+ . 2 / . . 3 / 2 3 2")]
    [InlineData("1 1 1 / 1 2 3 / 1 3 2", "1W . . / . 2 3 / . 3 2")]
    [InlineData("1 1 1 1 2 / 2 2 2 2 2 / 3 1 3 1 3", "1~ . . . 2 / 2B . . . . / 3 1 3 1 3")]
    [InlineData("1 1 1W / 2 3 2", ". . . / 2 . .")]
    public void Bigger_shapes_come_first_and_leave_specials(string before, string after)
    {
        var board = Moves.Board(_world, before.Replace(" / ", "\n"));
        board.Rules.Open(Objective.Score);
        board.Rules.targetScore = int.MaxValue;
        InputController.instance.DisableInput();
        board.Work.affectedBlock.AddRange(board.Cells);
        board.Start(board.CheckMatchingAutoUpdatedBlocks(finishMove: true));
        string found = board.BeforeTheFall().Replace("\n", " / ");
        Assert.Equal(after, Regex.Replace(found, @"(?<=\d)[|-]", "~"));
        board.Finish();
        Assert.Equal(1, board.Counters.MovesMade);
    }

    [Fact]
    public void A_large_board_of_three_colours_comes_to_rest()
    {
        var board = Moves.Board(_world, string.Join('\n', Enumerable.Repeat("1 2 3 1 2 3 1 2 3", 9)));
        board.Session.ColorComb.Clear();
        board.Session.ColorComb.AddRange([1, 2, 3]);
        board.Session.CreateProbabilityPool(new BoardProbability(0, 15, [50, 49, 1], 10));
        board.Rules.Open(Objective.Score);
        board.Rules.targetScore = int.MaxValue;
        board.Work.affectedBlock.AddRange(board.Cells);
        board.Start(board.CheckMatchingAutoUpdatedBlocks(finishMove: true));
        Assert.True(_world.RunUntil(() => board.Counters.MovesMade == 1, 90));
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void New_candies_make_matches_except_in_a_lesson(bool isLesson, bool match)
    {
        var board = Moves.Board(_world, string.Concat(Enumerable.Repeat(". . . . . . . . .\n", 8)) + "1 1 2 2 1 1 2 2 1");
        board.Rules.Open(Objective.Score);
        board.Rules.targetScore = int.MaxValue;
        board.Lesson = isLesson ? new OpenLesson() : null;
        board.LetFall();
        Assert.Equal(match, board.Counters.levelScore > 0);
    }
}
