using Tundrelle.Game.Board.Elements.Flower;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class FlowerTests
{
    [Theory]
    [InlineData("1 2 F 4 5\nF F 3 1 2", "1 2")]
    [InlineData("1 2 F 4 5\nF F 3 F 2", "1 2")]
    [InlineData("1 2 F 4 5\nF F 3 F F", "1 2, 1 3")]
    [InlineData("1 2 F 4 5\nF F 3 1 2\n4 5 F 2 1\n5 4 F 1 2", "1 1, 1 2")]
    public void Swapped_cookies_merge_into_one_doll_or_from_five_on_into_two(string drawing, string dolls)
    {
        var board = Read(drawing);
        board.Swap("0 2", "1 2");
        board.BeforeTheFall();
        var flowers = board.All<FlowerPiece>();
        Assert.All(flowers, static flower => Assert.True(flower.IsDoll));
        Assert.Equal(dolls.Split(", ").Select(static place => place[^1] - '0'), flowers.Select(static flower => flower.Cell!._ColumnID).Order());
        Assert.DoesNotContain(board.Cells, static cell => cell._Candy is { IsPlain: false, Piece: null });
    }

    [Fact]
    public void A_line_of_cookies_pays_for_the_line_the_doll_and_the_two_that_go()
    {
        var board = Read("1 2 F\nF F 3");
        board.Swap("0 2", "1 2");
        board.World.Run(0.35);
        Assert.Equal(60 + 750 + 2 * 125, board.Counters.levelScore);
    }

    [Theory]
    [InlineData("F F F\n1 2 3", 1, 2)]
    [InlineData("D D D\n1 2 3", 0, 1)]
    [InlineData("D D D D\n1 2 3 4", 0, 1)]
    [InlineData("D F D\n1 2 3", 3, 2)]
    [InlineData("D D 41:107\n1 2 3", 1, 2)]
    public void Flowers_that_fall_into_a_line_merge_unless_their_stages_differ_or_a_doll_is_wired(string drawing, int flowers, int left)
    {
        var board = Read(drawing);
        board.Work.LookAgain(board.At("0 0"));
        board.LetFall();
        Assert.Equal((flowers, left), (board.All<FlowerPiece>().Count, board.Goals.Left(Objective.SpecialObject)));
    }

    [Fact]
    public void The_last_cookie_man_wins_the_level_and_the_move_counts_once()
    {
        var board = Read("1 2 D\nD D 3", wanted: 1);
        int moves = board.Counters.moveCount;
        board.Swap("0 2", "1 2");
        Assert.True(board.World.RunUntil(() => board.Outcome.askedOnce, 30));
        Assert.Equal(moves - 1, board.Counters.moveCount);
        Assert.True(board.Counters.levelScore >= 60 + 3 * 275 + 1500);
    }

    [Fact]
    public void A_power_turns_a_cookie_into_a_doll_and_collects_it()
    {
        var board = Read("1 43:91 3");
        var flowers = board.Elements.Get<FlowerElement>();
        flowers.ConvertToCookieDoll(board.At("0 1"));
        Assert.Equal((CandyKind.OpenFlower, 0), (board.At("0 1")._Candy!.Kind, board.Counters.jellyCounter));

        board.Start(flowers.collectSPObj(board.At("0 1")._Candy!));
        Assert.Equal((false, 1), (board.Has<FlowerPiece>(), flowers.spObjCounter));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Cookies_enter_only_in_their_columns_and_also_after_the_last_cookie_man(bool isCollected)
    {
        var board = ElementBoard.Read(". . .\n46:107 2 3", static level => (level with { TopEntries = [new(44, 9, [1]) { Counters = [3] }] })
            .Asking(Objective.SpecialObject, static goals => goals with { SpecialObjects = 1, SpecialObjectEntries = [2] }));
        if (isCollected)
            board.Start(board.Elements.Get<FlowerElement>().collectSPObj(board.At("1 0")._Candy!));
        board.Top.PushFront(44);
        board.LetFall();
        Assert.Equal(isCollected ? "0 2" : "0 2, 1 0", board.Places<FlowerPiece>());
    }

    /// <param name="drawing">F is a cookie, D a doll.</param>
    private static GamePlay Read(string drawing, int wanted = 2) => ElementBoard.Read(
        drawing.Replace("F", "46:91").Replace("D", "46:107"),
        level => level.Asking(Objective.SpecialObject, goals => goals with { SpecialObjects = wanted }));
}
