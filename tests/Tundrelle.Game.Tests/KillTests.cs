using Tundrelle.Engine.Ui;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Rewards.Gifts;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Screens.Lives;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Map.Episodes;
using Tundrelle.Game.Tests.Rewards;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Tests.Screens.Menu;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests;

/// <summary>A player who is killed after any write, starts again and takes what is still on offer owns the same as one who was not.</summary>
public sealed class KillTests
{
    /// <summary>Its first win also starts the gift event.</summary>
    private const int WonLevel = 10;

    private static readonly string[] s_answers = ["btn-claim", "btn-ok", "btn-box-1", "btn-replay", "btn-close"];

    private static LifeController Lives => LifeController.instance;

    private static string Holdings
        => $"level {UserProfile.lastUnlokedLevel}, coins {UserProfile.CurrencyBalance}, powers {ReturningPlayer.PowersOwned}, lives {Lives.livesCount}, "
            + $"infinite {Lives.CheckForInfiniteEnergyTimer()}, gift boxes {LevelGiftEventController.instance.lstLevelGiftDetails.Count}";

    [Theory]
    [InlineData("win", WonLevel)]
    [InlineData("refill", 2)]
    [InlineData("mega", 9)]
    [InlineData("gift box", 10)]
    [InlineData("chest", 21)]
    public void A_kill_after_any_write_pays_nothing_twice_and_loses_nothing(string gain, int level)
    {
        var store = new RecordingStore();
        var player = new ReturningPlayer(level, store);
        Prepare(gain, player);
        player.Game.World.Step();
        string before = Holdings;
        var kills = store.Record(() => Take(gain, player));
        string after = Holdings;
        Assert.NotEqual(before, after);

        foreach (var (write, folder) in kills.Index())
        {
            player.Restart(store: folder);
            string found = Holdings;
            Take(gain, player);
            Assert.True(Holdings == after, $"After write {write} the game started with ({found}) and ended with ({Holdings}), not ({after}).");
            Assert.Equal(0, player.Game.World.Log.ErrorCount);
        }
    }

    [Fact]
    public void A_kill_while_the_last_candies_of_a_won_level_fall_keeps_the_win()
    {
        var player = new ReturningPlayer(WonLevel);
        StartLevel(player);
        var board = GamePlay.instance!;
        board.AddScore(700);
        Array.Clear(board.Rules.objectives);
        board.Goals.Check();
        player.Game.World.Step();
        Assert.False(board.Outcome.askedOnce);
        player.Restart();
        Assert.Equal((WonLevel + 1, 3, 700), (UserProfile.lastUnlokedLevel, Lives.livesCount, UserProfile.instance!.GetLevelData(WonLevel, "")!.LevelScore));
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 1)]
    public void A_kill_while_a_power_is_armed_gives_it_back_unless_it_was_used(bool isUsed, int spent)
    {
        var player = new ReturningPlayer(WonLevel);
        StartLevel(player);
        int owned = ReturningPlayer.PowersOwned;
        var board = GamePlay.instance!;
        board.Powers.Press(PowerId.Hammer);
        player.Game.World.Run(1);
        if (isUsed)
            board.Powers.Tap(board.Cells.First(board.Powers.Armed!.Accepts));
        player.Game.World.Step();
        Assert.Equal(owned - 1, ReturningPlayer.PowersOwned);

        player.Restart();
        player.Restart();
        Assert.Equal(owned - spent, ReturningPlayer.PowersOwned);
    }

    private static void Prepare(string gain, ReturningPlayer player)
    {
        switch (gain)
        {
            case "win":
                StartLevel(player);
                break;
            case "refill":
                HaveLives(1);
                break;
            case "mega":
                // The daily bonus, whose prize is drawn, is out of the way before the recording starts.
                player.Restart(hours: 72);
                ReachMap(player);
                break;
            case "gift box":
                LevelGiftEventController.instance.OnFirstWin(WonLevel);
                UserProfile.instance!.CreatenodeWithDefaultValue(WonLevel + 2, "");
                player.Game.World.Step();
                player.Restart();
                break;
        }
    }

    /// <summary>Takes the gain if the game offers it, and ends on the map.</summary>
    private static void Take(string gain, ReturningPlayer player)
    {
        var world = player.Game.World;
        if (gain == "win" && UserProfile.lastUnlokedLevel == WonLevel)
        {
            if (GameProcess.instance is null)
                StartLevel(player);
            LevelScreen.Win();
            Assert.True(world.RunUntil(static () => StartedGame.Top == "LevelComplete", 120));
        }
        ReachMap(player);
        if (gain == "refill" && LifeScreen.Open(openBoostScreen: false))
        {
            world.Run(1);
            player.Game.Click("btn-coins");
        }
        else if (gain == "mega")
        {
            player.Game.Click("btn-bonus");
        }
        else if (gain == "chest")
        {
            EpisodeScreen.instance!.scroll.ChestOf(1)!.Get<EpisodeChest>()!.OnChestPressed();
        }
        ReachMap(player);
    }

    /// <summary>Every attempt starts from three lives: one that is killed before its win has cost its life.</summary>
    private static void StartLevel(ReturningPlayer player)
    {
        HaveLives(3);
        LevelLauncher.Play(WonLevel);
        Assert.True(player.Game.World.RunUntil(static () => GameProcess.instance?.introDone == true && InputController.canInput, 30));
    }

    private static void HaveLives(int count)
    {
        Lives.OnLifeRefilled(count);
        while (Lives.livesCount > count)
            Lives.ReduceLife();
    }

    /// <summary>Claims or closes whatever opens, until the map has been idle for a second.</summary>
    private static void ReachMap(ReturningPlayer player)
    {
        for (int second = 0; second < 60; second++)
        {
            bool wasIdle = StartedGame.Top == EpisodeScreenManager.ScreenName && InputController.canInput;
            player.Game.World.Run(1);
            var top = StackManager.instance.PeekScreen()!;
            if (!InputController.canInput)
                continue;
            if (top.Name == "MainMenu")
                StackManager.instance.SpawnUIScreen(EpisodeScreenManager.ScreenName);
            else if (top.Name != EpisodeScreenManager.ScreenName)
                s_answers.Select(name => top.FindBelow(name, alsoInactive: false)).FirstOrDefault(static button => button is not null)?.Get<Button>()!.Press();
            else if (wasIdle)
                return;
        }
        Assert.Fail($"{StartedGame.Top} stays open");
    }
}
