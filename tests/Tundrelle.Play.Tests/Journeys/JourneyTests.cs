using Tundrelle.Engine.Storage;
using Tundrelle.Play.Journeys;
using Xunit;

namespace Tundrelle.Play.Tests.Journeys;

public class JourneyTests
{
    [Fact]
    public void A_new_player_meets_each_window_at_its_time()
    {
        List<WindowVisit> visits = [];
        var journey = new Journey(new MemoryStore(), new JourneyPlan(Seed: 1));
        journey.Opened += visits.Add;

        Assert.Null(journey.Play(levels: 12, days: 2));

        Assert.Equal(new WindowVisit(Day: 1, Level: 1, "StoryStep-1-Intro", Coins: 50, Lives: 5), visits[0]);
        Assert.Equal(new WindowVisit(Day: 1, Level: 1, "GamePlay", Coins: 50, Lives: 4), visits[1]);
        Assert.Equal([(1, 2)], When("StoryStep-1"));
        Assert.Equal([(2, 7)], When("DailyRewards"));
        Assert.Equal([(2, 11)], When("LevelGiftEventStart"));
        Assert.Equal([(2, 12)], When("LevelGiftEventWinner"));
        Assert.Equal(Enumerable.Range(2, 12), When("LevelComplete").Select(static time => time.Level));

        IEnumerable<(int Day, int Level)> When(string window) => visits.Where(visit => visit.Window == window).Select(static visit => (visit.Day, visit.Level));
    }

    [Fact]
    public void In_the_demo_adverts_come_where_the_pacing_says()
    {
        var journey = new Journey(new MemoryStore(), new JourneyPlan(Seed: 1) { IsDemo = true });

        Assert.Null(journey.Play(levels: 6, days: 1));

        Assert.Contains("interstitials after levels [3 5]", journey.Watches.OfType<AdvertWatch>().Single().Summary, StringComparison.Ordinal);
    }
}
