using Tundrelle.Game.Events.LevelBoard;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Screens.Avatar;
using Tundrelle.Game.Screens.Results;
using Tundrelle.Game.Tests.Screens;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Events.LevelBoard;

public class LevelBoardTests
{
    [Fact]
    public void Switched_on_it_comes_between_the_win_and_its_result()
    {
        var game = new LevelScreen(level: 1);
        Assert.False(LeaderBoardManager_LC.Instance.Applies);
        LeaderBoardManager_LC.Instance.isLeaderboardEneabled = true;
        LevelScreen.Win();
        game.WaitForInput("LC_Leaderboard");
        int score = Assert.Single(StackManager.instance.PeekScreen()!.Get<LeaderBoardScreen>()!.board.Rows).Score;
        game.Press("btn-ok");
        Assert.Equal(("LevelComplete", score), (LevelScreen.Top, LevelComplete.levData!.LevelScore));
    }

    [Fact]
    public void It_lists_each_player_with_a_score_once_and_lets_the_player_choose_a_look()
    {
        var game = new LevelScreen(level: 1);
        var screen = StackManager.instance.SpawnUIScreen("LC_Leaderboard")!.Get<LeaderBoardScreen>()!;
        LevelScoreDetails[] entries =
        [
            new() { uID = UserProfile.uniqueId, rank = 1, score = 900 },
            new() { uID = "local:aaaaaaaa-bbbb-cccc-dddd-eeeeeeeeeeee", userName = "Guest User", rank = 2, score = 800 },
            new() { uID = UserProfile.uniqueId, rank = 3, score = 700 },
            new() { uID = "idle", userName = "Idle", rank = 4, score = 0 },
        ];
        screen.SetContainerPosition(entries, oldRank: 9, currentRank: 1);
        Assert.Equal([(1, "dddd-eeeeeeeeeeee"), (9, UserProfile.instance!.GetShortUniqueId())], screen.board.Rows.Select(static row => (row.Rank, row.Name)));

        game.World.Run(3.2);
        Assert.Equal([(1, true), (2, false)], screen.board.Rows.Select(static row => (row.Rank, row.IsOwn)));
        Assert.Equal(1, game.World.Preferences.GetInt("Leaderboard_LastRank"));

        game.Press("btn-avatar");
        game.WaitForInput("UserAvatarSelection");
        var picker = StackManager.instance.PeekScreen()!.Get<SelectAvatar>()!;
        picker.nameField!.Text = "Pia";
        game.Press("btn-save");
        Assert.Equal(("Pia", false), (screen.board.Rows[0].Name, screen.editButton.Active));
    }
}
