using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Screens.Lives;
using Tundrelle.Game.Shop;
using Tundrelle.Game.Tests.Screens.Hud;

namespace Tundrelle.Game.Tests.Screens.Lives;

public sealed class LifeScreenTests
{
    private readonly LevelScreen _game = MapLoop.OnMap();

    private static LifeController Lives => LifeController.instance;

    [Theory]
    [InlineData(1, 12, 5, 0, 1, "EpisodeScreen")]
    [InlineData(3, 20, 5, 8, 0, "EpisodeScreen")]
    [InlineData(1, 11, 1, 11, 0, CoinShop.WindowName)]
    public void A_refill_costs_twelve_coins(int lives, int coins, int livesAfter, int coinsAfter, int counted, string window)
    {
        Have(lives, coins);
        Assert.True(LifeScreen.Open(openBoostScreen: false));
        _game.Press("btn-coins");
        _game.World.Run(2);

        Assert.Equal(
            (livesAfter, coinsAfter, counted, window),
            (Lives.livesCount, UserProfile.CurrencyBalance, _game.World.Preferences.GetInt("LifeRefilledCoinUsed"), LevelScreen.Top));
    }

    [Fact]
    public void Lives_that_have_become_full_are_not_sold()
    {
        Have(lives: 4, coins: 30);
        LifeScreen.Open(openBoostScreen: false);
        Lives.OnLifeRefilled(1);
        _game.Press("btn-coins");

        Assert.Equal((30, "EpisodeScreen"), (UserProfile.CurrencyBalance, LevelScreen.Top));
        Assert.False(LifeScreen.Open(openBoostScreen: false));
    }

    [Theory]
    [InlineData("btn-coins", 0, "BoostScreen")]
    [InlineData(null, 1, "BoostScreen")]
    [InlineData(null, 2, LifeScreen.WindowName)]
    [InlineData("btn-close", 0, "EpisodeScreen")]
    public void The_wanted_level_follows_once_there_is_a_life(string? button, int newLives, string window)
    {
        Have(lives: 0, coins: 12);
        _game.Choose(1);
        Assert.Equal(LifeScreen.WindowName, LevelScreen.Top);
        if (button is null)
            Lives.OnLifeRefilled(newLives);
        else
            _game.Press(button);
        _game.World.Run(3);

        Assert.Equal(window, LevelScreen.Top);
    }

    [Theory]
    [InlineData(1, "Level 4")]
    [InlineData(2, "Level 2")]
    public void After_a_refill_the_furthest_level_takes_the_place_of_the_first(int chosen, string title)
    {
        UserProfile.lastUnlokedLevel = 4;
        Have(lives: 0, coins: 12);
        _game.Choose(chosen);
        _game.Press("btn-coins");
        _game.WaitForInput("BoostScreen");

        Assert.Equal(title, MapLoop.TextOf("txt-title"));
    }

    [Fact]
    public void The_counter_shows_infinite_lives_only_while_they_last()
    {
        Have(lives: 2, coins: 0);
        _game.World.Run(1.1);
        Assert.Equal(("2", "29:59"), (MapLoop.TextOf("txt-lives"), MapLoop.TextOf("txt-refill")));

        UserProfile.instance!.InFinteLife(3);
        Assert.Equal(("00:00:03", false), (MapLoop.TextOf("txt-infinite"), MapLoop.Shows("txt-lives")));
        _game.World.Run(3.5);
        Assert.Equal(("5", true, false), (MapLoop.TextOf("txt-lives"), MapLoop.Shows("txt-full"), MapLoop.Shows("txt-infinite")));
    }

    private static void Have(int lives, int coins)
    {
        while (Lives.livesCount > lives)
            Lives.ReduceLife();
        UserProfile.ResetCurrency(coins, doSaveXML: true);
    }
}
