using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Lives;

namespace Tundrelle.Game.Tests.Profile.Lives;

public sealed class LifeControllerTests
{
    private ProfileWorld _game = new();

    private static LifeController Lives => LifeController.instance;

    [Theory]
    [InlineData(2, 75, 4, "15:00")]
    [InlineData(4, 120, 5, "30:00")]
    [InlineData(0, 29, 0, "01:00")]
    [InlineData(3, -50, 3, "30:00")]
    public void Lives_return_alike_with_the_game_open_or_closed(int before, int minutes, int after, string countdown)
    {
        foreach (bool isClosed in (bool[])[false, true])
        {
            _game = new();
            SpendDownTo(before);
            var later = _game.Now.AddMinutes(minutes);
            if (isClosed)
                _game = _game.Restart();
            _game.Now = later;
            Pass(TimeSpan.Zero);
            Assert.Equal((after, countdown), (Lives.livesCount, Lives.RefillText));
        }
    }

    [Fact]
    public void A_life_that_has_returned_is_not_paid_again_after_a_kill()
    {
        SpendDownTo(2);
        Pass(TimeSpan.FromMinutes(45));
        _game = new ProfileWorld(_game.World.Store) { Now = _game.Now.AddMinutes(1) };
        Assert.Equal((3, "14:00"), (Lives.livesCount, Lives.RefillText));
    }

    [Fact]
    public void The_clock_starts_with_the_first_life_taken_and_runs_on_through_later_changes()
    {
        List<string> shown = [];
        LifeController.OnLifeTimerUpdateEvent += shown.Add;
        _ = Lives;
        Pass(TimeSpan.FromHours(3));
        Lives.ReduceLife();
        Pass(TimeSpan.FromSeconds(1));
        Lives.ReduceLife();
        Lives.OnLifeRefilled(1);
        Pass(TimeSpan.FromSeconds(1));
        Assert.Equal(["29:59", "29:58"], shown);
        Assert.Equal(_game.Now.AddSeconds(-2), DateTime.FromBinary(long.Parse(_game.World.Preferences.GetString("lastLifeRefilledTime"))).ToUniversalTime());
    }

    [Fact]
    public void Without_a_life_none_is_taken()
    {
        SpendDownTo(0);
        Assert.False(Lives.ReduceLife());
        Assert.Equal(0, Lives.livesCount);
    }

    [Theory]
    [InlineData(GameRewardType.SingleLife, 2, 3)]
    [InlineData(GameRewardType.SingleLife, 9, 5)]
    [InlineData(GameRewardType.FullLives, 1, 5)]
    [InlineData(GameRewardType.InfiniteLife, 1, 5)]
    public void Rewards_give_lives_up_to_the_maximum(GameRewardType kind, int value, int lives)
    {
        SpendDownTo(1);
        _game.Profile.Grant([new(kind, value)]);
        Assert.Equal(lives, Lives.livesCount);
    }

    [Theory]
    [InlineData(0, 100, 5)]
    [InlineData(-5, 105, 5)]
    [InlineData(101, -1, 4)]
    [InlineData(-20, -1, 4)]
    public void Infinite_lives_last_until_their_end_unless_the_clock_is_set_back(int seconds, int left, int livesAfterStart)
    {
        _game.Profile.InFinteLife(100);
        Pass(TimeSpan.FromSeconds(seconds));
        Assert.Equal(left, Lives.CheckForInfiniteEnergyTimer());
        Assert.True(Lives.ReduceLife());
        Assert.Equal(livesAfterStart, Lives.livesCount);
    }

    private static void SpendDownTo(int lives)
    {
        while (Lives.livesCount > lives)
            Lives.ReduceLife();
    }

    private void Pass(TimeSpan time)
    {
        _game.Now += time;
        _game.World.Run(0.1);
    }
}
