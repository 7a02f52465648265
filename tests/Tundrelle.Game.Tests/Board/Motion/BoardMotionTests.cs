using System.Numerics;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board;

public class BoardMotionTests
{
    private const string Cells = """
        1 2 3 1 2 3 1
        3 1 2 3 1 2 3
        2 3 1 4 3 1 2
        1 2 4 1 2 3 1
        3 1 2 4 1 2 3
        2 3 1 2 3 1 2
        1 2 3 1 2 3 1
        """;

    /// <summary>From the middle of a candy to its edge.</summary>
    private const float Body = 0.4f * GamePlay.ObjectBaseScale;

    /// <summary>However the pictures fall, bounce and pop, the candies are where and as large as the rules say, in every step.</summary>
    [Theory]
    [InlineData("3 2", "3 3")] // a line, and what follows
    [InlineData("0 0", "0 1")] // nothing: they go back
    public void Only_pictures_move_on_their_own(string from, string to)
    {
        var seen = Board(headless: false);
        var unseen = Board(headless: true);
        bool showed = false;
        seen.World.Enter();
        seen.Swap(from, to);
        unseen.World.Enter();
        unseen.Swap(from, to);
        for (int step = 0; step < 180; step++)
        {
            seen.World.Step();
            unseen.World.Step();
            Assert.Equal(Candies(unseen), Candies(seen));
            showed |= Pictures(seen).Any(static picture => picture.Offset != Vector2.Zero);
        }
        Assert.True(showed);
        Assert.All(Pictures(seen), static picture => Assert.Equal((Vector2.Zero, Vector2.One, 0f), (picture.Offset, picture.Stretch, picture.Tilt)));
    }

    [Fact]
    public void Jelly_laps_over_a_candy_that_sits_in_it_and_not_over_one_that_falls()
    {
        var board = Board(headless: false);
        var cell = board.At("2 0");
        cell._BlockType = 43;
        cell.Show();
        var edge = cell._Block.FindBelow("Jelly_Front")!.Get<Sprite>()!;
        board.World.Run(0.1);
        Assert.Equal(1, edge.Alpha);

        cell._Candy!.Sprite.Offset = Vector2.UnitY;
        board.World.Run(0.1);
        Assert.Equal(0, edge.Alpha);
    }

    [Fact]
    public void A_picture_that_falls_on_before_it_has_landed_does_not_jump()
    {
        var board = Board(headless: false);
        var candy = board.At("0 0")._Candy!;
        float last = Height(candy);
        board.MoveObjectToPosition(candy, board.At("2 0"), GamePlay.BlockMoveTime);
        for (int step = 0; step < 40; step++)
        {
            if (step == 9)
                board.MoveObjectToPosition(candy, board.At("5 0"), GamePlay.BlockMoveTime);
            board.World.Step();
            // It falls no more than half a cell in a step, and rises only a little, when it bounces.
            Assert.InRange(last - Height(candy), -0.03f, GamePlay.ObjectBaseScale / 2);
            last = Height(candy);
        }
    }

    [Fact]
    public void Many_blasts_at_once_swell_a_candy_no_more_than_one()
    {
        var board = Board(headless: false);
        for (int blast = 0; blast < 8; blast++)
        {
            board.rowWaveEffect(board.At("3 3"), 1, 0, doSuger: false);
            board.columnWaveEffect(board.At("3 3"), 1, 0, doSuger: false);
        }
        float largest = 0;
        for (int step = 0; step < 60; step++)
        {
            board.World.Step();
            largest = Math.Max(largest, board.At("2 2")._Candy!.Sprite.Stretch.X);
        }
        Assert.InRange(largest, 1.1f, 1.3f);
    }

    /// <summary>New candies, and those that fall past missing cells, are hidden wherever there is no board.</summary>
    [Fact]
    public void A_falling_candy_shows_only_inside_the_board()
    {
        var board = Moves.Board(new World(new WorldOptions { Headless = false, Content = ShippedContent.All, Seed = 3 }), """
            # 1 2 # .
            1 2 # . .
            . # 3 . #
            . # . . .
            2 . . # .
            """);
        board.Work.affectedColumns.AddRange(Enumerable.Range(0, board.TotalColumnCount));
        board.Start(board.CheckAllAffectedColumns(finishMove: true));
        bool wasCut = false;
        for (int step = 0; step < 60; step++)
        {
            board.World.Step();
            foreach (var candy in board.Cells.Select(static cell => cell._Candy).OfType<Candy>())
            {
                var place = candy.Object.LocalPosition.AsVector2() + candy.Sprite.Offset;
                float column = place.X / GamePlay.ObjectBaseScale + 2;
                float bottom = Math.Max(Height(candy) - Body, candy.Object.LocalPosition.Y + candy.Sprite.Floor);
                float top = Math.Min(Height(candy) + Body, candy.Object.LocalPosition.Y + candy.Sprite.Ceiling);
                wasCut |= top - bottom < 1.9f * Body;
                // On a slide it passes the corner between four cells.
                if (top - bottom > 0.01f && Math.Abs(column - MathF.Round(column)) < 0.01f)
                    Assert.All([top - 0.005f, bottom + 0.005f], height => Assert.True(board.CellAt(RowAt(height), (int)MathF.Round(column)) is { _BlockType.HasGround: true }));
            }
        }
        Assert.True(wasCut);

        static int RowAt(float height) => (int)MathF.Round(2 - height / GamePlay.ObjectBaseScale);
    }

    /// <summary>A board with an open goal, so that no closing sequence follows the first move.</summary>
    private static GamePlay Board(bool headless)
    {
        var board = Moves.Board(new World(new WorldOptions { Headless = headless, Content = ShippedContent.All, Seed = 3 }), Cells);
        board.Rules.targetScore = int.MaxValue;
        board.Rules.Open(Objective.Score);
        return board;
    }

    private static float Height(Candy candy) => candy.Object.LocalPosition.Y + candy.Sprite.Offset.Y;

    private static IEnumerable<Sprite> Pictures(GamePlay board) => board.Cells.Select(static cell => cell._Candy).OfType<Candy>().Select(static candy => candy.Sprite);

    private static List<(Vector3, Vector3, Vector3)?> Candies(GamePlay board)
        => [.. board.Cells.Select(static cell => cell._Candy is { Object: var o } ? (o.LocalPosition, o.LocalScale, o.LocalAngles) : default((Vector3, Vector3, Vector3)?))];
}
