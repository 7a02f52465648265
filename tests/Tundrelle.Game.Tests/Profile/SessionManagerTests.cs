using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Tests.Profile;

public class SessionManagerTests
{
    [Fact]
    public void A_long_absence_and_a_new_start_begin_a_session_and_a_short_absence_does_not()
    {
        var world = new World();
        Assert.Equal(1, SessionManager.instance.SessionCount);
        foreach (var (seconds, session) in ((int, int)[])[(119, 1), (121, 2)])
        {
            world.SetFocus(false);
            world.Run(seconds);
            world.SetFocus(true);
            Assert.Equal(session, SessionManager.instance.SessionCount);
        }
        world.Preferences.SetInt("SessionCount", 0);
        world.Quit();
        _ = new World(new WorldOptions { Store = world.Store });
        Assert.Equal(1, SessionManager.instance.SessionCount);
        Assert.Equal(3, SessionManager.instance.GetNewSessionsCount());
    }

    [Fact]
    public void Adverts_expire_with_each_session_that_begins_after_an_hour_of_running()
    {
        var now = new DateTime(2026, 5, 1);
        var world = new World(new WorldOptions { Clock = () => now });
        var expired = new List<int>();
        SessionManager.OnAdsExpireEvent += () => expired.Add(SessionManager.instance.SessionCount);
        Assert.False(SessionManager.instance.IsResumed);
        foreach (int minutes in (int[])[57, 3, 2, 3])
        {
            world.SetFocus(false);
            now = now.AddMinutes(minutes);
            world.SetFocus(true);
        }
        Assert.True(SessionManager.instance.IsResumed);
        Assert.Equal([3, 4], expired);
    }
}
