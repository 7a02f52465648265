using Tundrelle.Game.Board.Elements.Shared.Bosses;
using Tundrelle.Game.Board.Elements.Tray;
using Tundrelle.Game.Board.Match;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Tests.Board.Elements;
using Tundrelle.Game.Ui;
using static Tundrelle.Game.Tests.Board.Powers.PowerBoard;

namespace Tundrelle.Game.Tests.Board.Powers;

public sealed class PowerEffectTests
{
    /// <summary>A row of walnuts keeps new candies out, so that scores are exact.</summary>
    private const string Roof = "23:0 23:0 23:0 23:0\n";

    [Theory]
    [InlineData("46:1", true)]
    [InlineData("32:0", true)]
    [InlineData("41:1", true)]
    [InlineData("46:107", true)]
    [InlineData("46:91", false)]
    [InlineData("46:108", false)]
    [InlineData("46:51", true)]
    [InlineData("48:0", false)]
    [InlineData("0:0", false)]
    public void The_hammer_stays_armed_on_what_it_cannot_strike(string cell, bool strikes)
    {
        var board = Read($"{cell} 46:2");
        board.Press(PowerId.Hammer);
        board.Powers.Tap(board.CellAt(0, 0)!);
        Assert.Equal(strikes, board.Powers.Armed is null);
    }

    [Fact]
    public void The_hammer_takes_one_candy_or_layer_scores_it_five_times_and_costs_no_move()
    {
        var board = Read(Roof + "42:1 46:2 46:3 46:4");
        board.SetMoves(1);
        board.Use(PowerId.Hammer, (1, 0));
        Assert.Equal((null, 1, 2000 + 5 * (500 + 25)), (board.CellAt(1, 0)!._Candy, board.CellAt(1, 0)!.JellyLayers, board.Counters.levelScore));

        board.Use(PowerId.Hammer, (0, 1));
        Assert.Equal([4, 3, 4, 4], board._BlockList[0].Select(static cell => cell.StoneLayers));
        Assert.Equal((1, 1, 0, false), (board.Counters.moveCount, board.Turn.PowerMultiplier, Stock(PowerId.Hammer), board.Outcome.gameOver));
    }

    [Theory]
    [InlineData(PowerId.Hammer)]
    [InlineData(PowerId.Bomb)]
    public void A_winning_strike_is_recorded_for_its_own_level(int power)
    {
        var board = Read("43:1 46:2", static level => level with { Objectives = new() { Set = new HashSet<Objective> { Objective.Jelly } } });
        board.Use(power, (0, 0));
        board.World.Run(2);

        Assert.True(board.Outcome.askedOnce && PlayState.isPowerInUse);
        var profile = UserProfile.instance!;
        Assert.Equal((1, 0), (profile.GetLevelData(1, "")!.TotalUsedInGamePower, profile.GetLevelData(2, "")!.TotalUsedInGamePower));
    }

    [Fact]
    public void The_plus_one_power_counts_the_candies_of_the_tapped_colour_and_look()
    {
        var board = Read(Roof + "46:1 46:2 43:1 46:108\n46:2 41:1 46:3 46:108");
        board.Use(PowerId.PlusOne, (1, 0));
        Assert.Equal([1, 0, 1, 0, 0, 0, 0, 0], Counts());
        Assert.Equal((2000 + 2 * 250, 1), (board.Counters.levelScore, board.Counters.jellyCounter));

        board.Use(PowerId.PlusOne, (1, 3));
        Assert.Equal([1, 0, 1, 1, 0, 0, 0, 1], Counts());

        IEnumerable<int> Counts() => board.GetAllBlocks().Select(static cell => cell._Candy!.Count);
    }

    [Theory]
    [InlineData("1 2 3 46:154", "1 2 3 46:154")]
    [InlineData("1 2 3 46:23", "1 2 3")]
    [InlineData("1 2 3 46:100", "1 2 3")]
    public void The_plus_one_power_takes_any_candy_with_a_badge(string cells, string taken)
    {
        var board = Read(cells);
        string[] names = cells.Split(' ');
        Assert.Equal(taken, string.Join(' ', board.Cells.Where(board.Powers.Find(PowerId.PlusOne)!.Accepts).Select(cell => names[cell._ColumnID])));
    }

    [Fact]
    public void The_bomb_clears_its_row_and_column_and_fires_the_special_that_it_lands_on()
    {
        var board = Read(Roof + "46:1 46:2 46:3 46:4\n46:2 46:3 46:4 46:1\n46:3 46:4 46:1 46:2");
        board.Start(board.AddPowerEffectToCandy(board.CellAt(3, 0)!, SpecialType.Wrapped, isFromLevelStart: true));
        board.Counters.levelScore = 0;
        board.Use(PowerId.Bomb, (3, 0));

        Assert.Equal((5, 1, 3), (board.GetAllBlocks().Count, board.Counters.wrapCounter, board.CellAt(0, 0)!.StoneLayers));
        Assert.InRange(board.Counters.levelScore, 13_000, 14_000);
    }

    /// <summary>Even what the power would leave unharmed.</summary>
    [Theory]
    [InlineData(PowerId.Bomb, "46:146", true)]
    [InlineData(PowerId.Bomb, "41:1", false)]
    [InlineData(PowerId.Hammer, "46:108", true)]
    [InlineData(PowerId.Hammer, "46:91", false)]
    public void An_armed_power_wiggles_all_things_of_its_kinds_in_open_cells(int power, string cell, bool wiggles)
    {
        var board = Read($"{cell} 46:2");
        Assert.Equal(wiggles, board.Powers.Find(power)!.Wiggles(board.CellAt(0, 0)!));
    }

    [Fact]
    public void The_swap_exchanges_far_candies_and_scores_their_match_five_times()
    {
        var board = Read(Roof + "46:1 46:2 46:3 46:4\n46:2 46:4 46:1 46:1");
        board.Press(PowerId.Swap);
        board.Powers.Tap(board.CellAt(1, 0)!);
        board.Powers.Tap(board.CellAt(1, 0)!);
        board.Use(PowerId.Swap, (2, 1));

        Assert.Equal("4 . . .\n2 2 3 4", BoardText.Write(board)["O O O O\n".Length..]);
        Assert.Equal((3000 + 5 * 3 * 25, 1), (board.Counters.levelScore, Stock(PowerId.Swap)));
    }

    [Fact]
    public void The_swap_refuses_a_first_pick_that_has_no_partner()
    {
        var board = Read("46:1 41:2 32:0");
        board.Press(PowerId.Swap);
        board.Powers.Tap(board.CellAt(0, 0)!);
        board.Press(PowerId.Swap);
        Assert.Equal((null, 2, 0), (board.Powers.Armed, Stock(PowerId.Swap), board.Counters.levelScore));
    }

    [Fact]
    public void The_fill_tray_power_fills_one_compartment()
    {
        var board = Read(Roof + "46:1 48:0 46:2 46:3");
        board.Use(PowerId.FillTray, (1, 0), (1, 1));
        Assert.Equal((9, 2500 + 4000 + 3000), (board.CellAt(1, 1)!.Find<TrayCover>()!.Needed, board.Counters.levelScore));
    }

    [Fact]
    public void The_cookie_breaker_makes_a_doll_and_the_hammer_collects_it()
    {
        var board = Read("46:91 46:2 46:3",
            static level => level with { Objectives = new() { Set = new HashSet<Objective> { Objective.SpecialObject }, SpecialObjects = 2 } });
        board.Use(PowerId.CookieBreaker, (0, 1), (0, 0));
        Assert.Equal((CandyKind.OpenFlower, 750), (board.CellAt(0, 0)!._Candy!.Kind, board.Counters.levelScore));

        board.Use(PowerId.Hammer, (0, 0));
        Assert.Equal(1, board.Goals.Left(Objective.SpecialObject));
    }

    [Fact]
    public void The_cookie_breaker_does_nothing_once_all_cookie_men_are_collected()
    {
        var board = Read("46:91 46:2 46:3",
            static level => level with { Objectives = new() { Set = new HashSet<Objective> { Objective.SpecialObject }, SpecialObjects = 1 } });
        board.Goals.Meet(Objective.SpecialObject);
        board.Use(PowerId.CookieBreaker, (0, 0));
        Assert.Equal((CandyKind.Flower, 1, 0), (board.CellAt(0, 0)!._Candy!.Kind, Stock(PowerId.CookieBreaker), board.Counters.levelScore));
    }

    [Fact]
    public void The_rocket_hits_the_mole_at_once()
    {
        var board = Read("46:1 46:2 46:3", static level => level with { Objectives = new() { Set = new HashSet<Objective> { Objective.FirstBoss } } });
        int moves = board.Counters.moveCount;
        board.Press(PowerId.Rocket);
        Assert.Equal((92, 1, moves, true), (BossElement.Of(board)!.Health, Stock(PowerId.Rocket), board.Counters.moveCount, InputController.canInput));
    }
}
