using Tundrelle.Engine.Storage;
using Tundrelle.Game.Board.Elements.Shared.Bosses;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Services;
using Tundrelle.Game.Tests.Board.Elements;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui;
using static Tundrelle.Game.Profile.GameRewardType;

namespace Tundrelle.Game.Tests.Board.Boosters;

public class StartGiftTests
{
    private const string Plain = "1 2 3 4\n3 4 1 2\n1 2 3 4\n3 4 1 2";

    private static UserProfile Profile => UserProfile.instance!;

    [Theory]
    [InlineData(Rainbow, CandyKind.ColorBomb)]
    [InlineData(BombPlus, CandyKind.FreezeBlast)]
    public void A_chosen_booster_is_paid_and_on_the_board_when_the_level_opens(GameRewardType kind, CandyKind special)
    {
        var entry = PowerDetails.Chosen(kind);
        var game = Start(entry, stock: 3);

        Assert.Equal(1, Count(LevelScreen.Board, special));
        Assert.Equal(2, Profile.GetPowerCount((int)kind));
        Assert.Equal(1, Profile.GetLevelData(1, "")!.TotalUsedBoostPower);
        Assert.Equal(1, game.World.Preferences.GetInt("BoostPowersUsed"));
        Assert.Equal(0, LevelScreen.Board.Counters.MovesMade);
        Assert.False(entry.isUsed);
        Assert.False(LevelScreen.Board.Work.isPowerInUseFlag);
        Assert.True(InputController.allowTouch);
    }

    [Fact]
    public void The_wrapped_and_the_striped_candy_take_the_first_two_plain_neighbours()
    {
        var board = Draw("1 2| 3 4\n3| 4 1 2\n1 2 3 4");
        board.Session.powerDetails.Add(PowerDetails.Chosen(BombStripe));

        Place(board);

        Assert.Equal((CandyKind.Wrapped, CandyKind.StripeUp), (board.CellAt(0, 2)!._Candy!.Kind, board.CellAt(0, 3)!._Candy!.Kind));
    }

    [Theory]
    [InlineData(true, 1, 5, 2, 4)]
    [InlineData(false, 4, 5, 1, 5)]
    [InlineData(true, 4, 5, 2, 4)]
    [InlineData(true, 0, 0, 0, 0)]
    public void An_entry_gives_at_most_one_from_the_stock_and_one_free(bool isChosen, int free, int stock, int placed, int stockAfter)
    {
        var entry = new PowerDetails(BombPlus) { isUsed = isChosen, isGetFreePower = free > 0, GetFreePowerCount = free };
        int popups = 0;
        Start(entry, stock, () => LevelEvents.Current.ShowFreeBooster = (_, _) => ++popups > 0);

        Assert.Equal(placed, Count(LevelScreen.Board, CandyKind.FreezeBlast));
        Assert.Equal(stockAfter, Profile.GetPowerCount(PowerId.FreezeBlast));
        Assert.Equal((Math.Min(free, 1), Math.Max(0, free - 1)), (popups, entry.GetFreePowerCount));
    }

    /// <param name="level">On level 12 the pair makes no match, and has landed before the popup is gone.</param>
    [Theory]
    [InlineData(Rainbow, 1)]
    [InlineData(BombStripe, 1)]
    [InlineData(BombStripe, 12)]
    public void The_popup_of_a_free_booster_leaves_the_input_gate_shut_until_the_booster_has_landed(GameRewardType kind, int level)
    {
        var game = new LevelScreen(level: level);
        LevelScreen.Board.Session.powerDetails.Add(PowerDetails.Free(kind));
        LevelScreen.Board.callPlaceboostPower();

        game.WaitFor("RewardsCommonPopup");
        game.WaitFor("GamePlay");
        game.WaitForBoard();
        Assert.True(InputController.allowTouch);
    }

    [Fact]
    public void Closing_lessons_place_a_carried_booster_and_the_trophy_powers_only_once()
    {
        var board = ElementBoard.Read(Plain);
        FirebaseController.remoteConfig.boostscreen_powers_carryforward = true;
        board.Session.powerDetails.Add(PowerDetails.Chosen(Rainbow));
        board.Session.TrophyPowerDetails.Add(PowerDetails.Free(Bomb));

        board.callPlaceboostPower();
        board.callPlaceboostPower();
        board.Rest();
        Place(board);

        Assert.Equal((1, 1), (Count(board, CandyKind.ColorBomb), Count(board, CandyKind.Wrapped)));
        Assert.True(board.Session.powerDetails[0].isUsed);
    }

    [Theory]
    [InlineData("1| 2| 3| 4|\n3| 4| 1| 2|\n1| 2| 3| 4|\n3 4 1 2", Rainbow, CandyKind.ColorBomb)]
    [InlineData("1 2| 3 4|\n3| 4 1| 2\n1 2| 3 4|\n3| 4| 1| 2|", BombStripe, CandyKind.Wrapped)]
    public void A_booster_without_room_waits_for_the_move_that_makes_some(string drawing, GameRewardType kind, CandyKind special)
    {
        var board = Draw(drawing);
        board.Session.powerDetails.Add(PowerDetails.Free(kind));
        board.Start(board.CallPlaceSelectedBoostPowers(countsCandies: true));
        board.Rest();
        board.PassMove();
        Assert.Equal(0, Count(board, special));

        board.Undress(board.CellAt(0, 1)!._Candy!);
        board.PassMove();

        Assert.False(board.shouldCallBoostPowers);
        Assert.Equal(1, Count(board, special));
    }

    [Theory]
    [InlineData("mole", 92, 1)]
    [InlineData("yeti", 92, 1)]
    [InlineData("small-yeti", 100, 2)]
    public void The_rocket_is_paid_only_where_it_is_fired(string sample, double health, int stock)
    {
        Start(PowerDetails.Chosen(Rocket), stock: 2, file: ContentRoot.File($"levels/samples/{sample}.xml"));

        Assert.Equal(health, BossElement.Of(LevelScreen.Board)!.Health, 0.01);
        Assert.Equal(stock, Profile.GetPowerCount(PowerId.RocketBooster));
        Assert.Equal(0, LevelScreen.Board.Counters.MovesMade);
    }

    [Fact]
    public void A_level_that_its_booster_wins_goes_to_its_result_without_opening_the_board()
    {
        var game = new LevelScreen();
        LevelEvents.Current.Started += static board => board.Session.powerDetails.Add(PowerDetails.Free(BombStripe));
        LevelEvents.Current.ShowFreeBooster = static (_, _) =>
        {
            Array.Clear(LevelScreen.Board.Rules.objectives);
            return false;
        };
        LevelLauncher.PlayAgainAlone();

        Assert.True(game.World.RunUntil(static () => GameProcess.instance!.introDone, 30));
        Assert.True(PlayState.isGamePaused && !InputController.canInput);
        game.WaitFor("LevelComplete");
    }

    [Fact]
    public void Trophy_powers_make_their_specials_and_add_their_moves_without_a_hud()
    {
        var board = ElementBoard.Read(Plain);
        int moves = board.Counters.moveCount;
        board.Session.TrophyPowerDetails.AddRange([PowerDetails.Free(Bomb, 2), PowerDetails.Free(Stripe, -1)]);
        board.Session.TrophyPowerDetails.AddRange(new[] { PlusPower, Rainbow, Stripe, OneMove, ThreeMove, FiveMove, Coin }.Select(kind => PowerDetails.Free(kind)));

        Place(board);

        Assert.Equal((2, 1, 1), (Count(board, CandyKind.Wrapped), Count(board, CandyKind.Plus), Count(board, CandyKind.ColorBomb)));
        Assert.Equal(1, Count(board, CandyKind.StripeUp) + Count(board, CandyKind.StripeSide));
        Assert.Equal((moves + 9, 0), (board.Counters.moveCount, board.Counters.MovesMade));
    }

    [Fact]
    public void Trophy_powers_wait_until_there_is_a_plain_candy_for_each_also_for_those_of_moves()
    {
        var board = Draw("1 2 3| 4|\n3| 4| 1| 2|\n1| 2| 3| 4|");
        board.Session.TrophyPowerDetails.AddRange([PowerDetails.Free(ThreeMove), PowerDetails.Free(Bomb, 2)]);
        Place(board);
        Assert.Equal(0, Count(board, CandyKind.Wrapped));

        board.Undress(board.CellAt(2, 2)!._Candy!);
        board.PassMove();

        Assert.Equal(2, Count(board, CandyKind.Wrapped));
    }

    [Fact]
    public void Extra_moves_do_not_give_a_timed_level_a_limit_of_moves()
    {
        var board = ElementBoard.Read(Plain);
        (board.Rules.mode, board.Counters.totalMoves, board.Counters.timeCounter) = (LevelMode.Time, -1, 30);

        board.Start(board.AddMoves(5));
        board.World.Run(2);

        Assert.Equal((-1, 35), (board.Counters.totalMoves, board.Counters.timeCounter));
    }

    private static LevelScreen Start(PowerDetails booster, int stock, Action? prepare = null, string? file = null) => new(levelFile: file, addFeature: () =>
    {
        prepare?.Invoke();
        LevelEvents.Current.Started += board =>
        {
            Profile.SetPowerCount((int)booster.power_id, stock, PowerSetOperation.PowerUsed, isPowerUsed: false);
            board.Session.powerDetails.Add(booster);
        };
    });

    /// <summary>A candy that is followed by "|" is striped, and so not plain.</summary>
    private static GamePlay Draw(string drawing)
    {
        var board = ElementBoard.Read(drawing.Replace("|", ""));
        foreach (var (cell, _) in board.Cells.Zip(drawing.Split(' ', '\n')).Where(static drawn => drawn.Second.EndsWith('|')))
            cell._Candy!.Kind = CandyKind.StripeUp;
        return board;
    }

    private static void Place(GamePlay board)
    {
        board.callPlaceboostPower();
        board.Rest();
    }

    private static int Count(GamePlay board, CandyKind kind) => board.Cells.Count(cell => cell._Candy?.Kind == kind);
}
