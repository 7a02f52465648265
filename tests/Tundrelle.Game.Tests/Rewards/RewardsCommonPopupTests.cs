using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Services;
using Tundrelle.Game.Tests.Screens.Hud;

namespace Tundrelle.Game.Tests.Rewards;

public class RewardsCommonPopupTests
{
    [Theory]
    [InlineData(GameRewardType.BombStripe, 0)]
    [InlineData(GameRewardType.ThreeMove, 3)]
    [InlineData(GameRewardType.hammer, 0)]
    public void A_flight_in_a_level_closes_only_its_own_popup(GameRewardType reward, int addedMoves)
    {
        var game = new LevelScreen(level: 1);
        int moves = LevelScreen.Hud.moveCount;
        var popup = RewardsCommonPopup.Open()!;
        LevelScreen.Hud.Start(reward == GameRewardType.hammer
            ? popup.StartRewardsAnimationForFreePowers(reward, LevelScreen.Hud.Object)
            : popup.StartRewardsAnimationForGamePlay(reward, [.. LevelScreen.Board.GetNormalBlocks().Take(2)]));
        game.PressBack();
        Assert.Equal(RewardsCommonPopup.WindowName, LevelScreen.Top);

        Assert.True(game.World.RunUntil(() => LevelScreen.Top == "GamePlay", 5));
        Assert.Equal((false, moves + addedMoves), (LevelScreen.Hud.isGamePaused, LevelScreen.Hud.moveCount));

        LevelScreen.Hud.isGamePaused = true; // as help does that opens while the popup is leaving
        game.World.Run(2);
        Assert.True(LevelScreen.Hud.isGamePaused);
    }

    [Fact]
    public void An_update_pays_its_coins_once_on_the_map()
    {
        var player = new ReturningPlayer();
        int coins = UserProfile.CurrencyBalance;
        FirebaseController.remoteConfig.gameupdate_coin = 5;
        player.Game.World.Preferences.SetString("Game_Version_Name", "0.0.1");
        player.ToMap();
        player.WaitFor("EpisodeScreen");
        Assert.Equal(coins + 5, UserProfile.CurrencyBalance);
        Assert.False(player.Game.World.Preferences.Has("Game_Version_Name"));
    }
}
