using System.Numerics;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Areas;
using Tundrelle.Game.Board.Match;
using Tundrelle.Game.Tests.Screens.Hud;

namespace Tundrelle.Game.Tests.Board.Effects;

public class BoardEffectsTests
{
    /// <summary>Whatever flies, sways or hides on the screen, the game goes on as if nobody looked.</summary>
    [Theory]
    [InlineData('1', ' ')]
    [InlineData('|', '-')]
    [InlineData('|', 'W')]
    [InlineData('W', 'W')]
    [InlineData('F', '-')]
    [InlineData('-', 'S')]
    [InlineData('B', ' ')]
    [InlineData('B', 'W')]
    [InlineData('B', 'B')]
    public void A_move_is_the_same_whether_anybody_looks_or_not(char dragged, char other)
    {
        var unseen = Play(headless: true, dragged, other);
        Assert.Equal(unseen, Play(headless: false, dragged, other));
    }

    /// <summary>Effects hide and dim candies that stay on the board. None of them may be left behind.</summary>
    [Theory]
    [InlineData('|', 'W')]
    [InlineData('W', 'W')]
    [InlineData('B', ' ')]
    [InlineData('B', '-')]
    [InlineData('B', 'B')]
    public void After_a_move_all_candies_are_fully_seen(char dragged, char other)
    {
        var world = new World(new WorldOptions { Headless = false, Content = ShippedContent.All, Seed = 3 });
        var board = Board(world, dragged, other);
        board.Swap("3 2", "3 3");
        board.Finish();
        world.Run(2);
        Assert.All(board.Cells.Select(static cell => cell._Candy!.Sprite), static picture =>
        {
            Assert.True(picture.Enabled);
            Assert.Equal(1, picture.Alpha);
            Assert.Equal(Vector2.One, picture.Stretch);
            Assert.Equal(0, picture.Flash.A);
        });
    }

    [Theory]
    [InlineData(0.7f)]
    [InlineData(1.4f)]
    public void A_candy_bursts_as_the_comet_of_a_beam_reaches_it_on_a_board_of_any_size(float size)
    {
        var world = new World(new WorldOptions { Headless = false, Content = ShippedContent.All, Seed = 3 });
        var board = Board(world, '1', ' ');
        board.Object.LocalScale = new Vector3(size);
        board.GetEntireLineByBlock(board.CellAt(0, 0)!, LineDirection.Row);
        var last = board.CellAt(0, board.TotalColumnCount - 1)!._Candy!.Sprite;
        world.Run(0.16);
        Assert.Equal(Vector2.One, last.Stretch);
        world.Run(0.08);
        Assert.Equal(Vector2.Zero, last.Stretch);
    }

    [Fact]
    public void The_number_over_a_match_is_as_large_beside_the_cells_on_a_board_of_any_size()
    {
        Assert.Equal(Size(0.7f), Size(1.4f), 0.01f);

        static float Size(float scale)
        {
            var world = new World(new WorldOptions { Headless = false, Content = ShippedContent.All, Seed = 3 });
            var board = Board(world, '1', ' ');
            board.Object.LocalScale = new Vector3(scale);
            board.scoreAnim("4", Vector3.Zero, 1);
            world.Run(0.5);
            return world.Root.FindBelow("scoreTxt")!.LocalScale.X / scale;
        }
    }

    [Fact]
    public void Blasts_shake_the_board_as_far_as_they_are_heavy_and_leave_it_where_it_was()
    {
        var world = new World(new WorldOptions { Headless = false, Content = ShippedContent.All, Seed = 3 });
        var board = Board(world, 'W', '-');
        var rest = board.Object.LocalPosition;
        Assert.InRange(Shaken(() => board.Swap("3 2", "3 3"), 200), 0.08f, 0.12f);
        world.Run(10);
        Assert.InRange(Shaken(Blast), 0.03f, 0.05f);
        Assert.InRange(Shaken(Blast), 0.01f, 0.025f); // a chain of them must not make anyone dizzy

        void Blast() => board.GetSquareMatrix(board.CellAt(0, 0)!, 3, isBlastParticle: true, destroySelf: false);

        float Shaken(Action cause, int steps = 30)
        {
            cause();
            float way = 0;
            for (int step = 0; step < steps; step++)
            {
                world.Step();
                way = Math.Max(way, Vector3.Distance(rest, board.Object.LocalPosition));
            }
            Assert.Equal(rest, board.Object.LocalPosition);
            return way;
        }
    }

    [Fact]
    public void The_dark_behind_a_blast_lifts_once_the_board_rests()
    {
        var world = new World(new WorldOptions { Headless = false, Content = ShippedContent.All, Seed = 3 });
        var board = Board(world, '1', ' ');
        using (board.Pending.Moving())
        {
            board.BlackBgAnim();
            world.Run(3);
            Assert.Equal(0.7f, Darkness(board), 0.01f);
        }
        world.Run(0.5);
        Assert.Equal(0, Darkness(board));
    }

    [Fact]
    public void The_closing_sequence_stays_dark_from_its_first_blast_on()
    {
        _ = new LevelScreen(level: 1, isSeen: true);
        var board = LevelScreen.Board;
        foreach (int row in (int[])[1, 3, 5])
            board.Start(board.AddPowerEffectToCandy(board.CellAt(row, row)!, SpecialType.Wrapped, isFromLevelStart: true));
        LevelScreen.Win();
        Assert.Equal(1, CountLifts(board, 20));
    }

    /// <summary>How often the veil behind the candies begins to lift.</summary>
    private static int CountLifts(GamePlay board, double seconds)
    {
        var (lifts, last, isLifting) = (0, 0f, false);
        for (double end = board.World.Time + seconds; board.World.Time < end;)
        {
            board.World.Step();
            float dark = Darkness(board);
            if (dark < last && !isLifting)
                lifts++;
            if (dark != last)
                isLifting = dark < last;
            last = dark;
        }
        return lifts;
    }

    private static float Darkness(GamePlay board) => board.Object.FindBelow("BlackBg(Clone)")?.Get<Sprite>()!.Alpha ?? 0;

    private static (string Board, int Score, ulong Chance, long Frame) Play(bool headless, char dragged, char other)
    {
        var world = new World(new WorldOptions { Headless = headless, Content = ShippedContent.All, Seed = 3 });
        var board = Board(world, dragged, other);
        board.Swap("3 2", "3 3");
        board.Finish();
        return (BoardText.Write(board), board.Counters.levelScore, world.Rules.State, world.Frame);
    }

    private static GamePlay Board(World world, char dragged, char other)
    {
        // A plain candy makes a line of three with those above and below its new place.
        string first = dragged == '1' ? "4" : $"3{dragged}";
        return Moves.Board(world, $"""
            1 2 3 1 2 3 1
            3 1 2 3 1 2 3
            2 3 1 4 3 1 2
            1 2 {first} 1{other} 2 3 1
            3 1 2 4 1 2 3
            2 3 1 2 3 1 2
            1 2 3 1 2 3 1
            """);
    }
}
