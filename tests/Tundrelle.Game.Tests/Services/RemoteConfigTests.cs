using Tundrelle.Game.Services;
using Tundrelle.Game.Tests.Profile;

namespace Tundrelle.Game.Tests.Services;

public class RemoteConfigTests
{
    private const string Tuned = """
        { "spin_timer": 12, "season_tournament_min_level": "40", "inter_ads_cap_level": 99, "bannerads_enable_inuse": true,
          "boostscreen_powers_carryforward": "true", "openads_extraloading_time": 2.25, "movesreduce_lvlno_start_end": "5, 50",
          "spotad_banner_Other": 0 }
        """;

    private sealed class Source(string? json) : IRemoteConfigSource
    {
        public void Fetch(Action<string?> then) => then(json);
    }

    private static RemoteConfig Config => FirebaseController.remoteConfig;

    [Fact]
    public void Fetched_values_are_active_when_the_event_is_raised()
    {
        var game = new ProfileWorld();
        var heard = new List<(bool, int)>();
        FirebaseController.OnFirebaseRemoteConfigServiceReady += () => heard.Add((Config.isServiceReady, Config.spin_timer));
        Assert.Equal((false, 48), (Config.isServiceReady, Config.spin_timer));
        Fetch(game, Tuned);
        Assert.Equal([(true, 12)], heard);
        Assert.Equal((40, 99, 0, 1), (Config.candy_tournament_min_level, Config.inter_ads_cap_level, Config.GetLongValue("spotad_banner_Other", 1), Config.GetLongValue("none", 1)));
        Assert.Equal((1, 1), (game.World.Preferences.GetInt("bannerads_enable"), game.World.Preferences.GetInt("boostscreen_powers_carryforward")));
        Assert.Empty(game.Log);
    }

    [Theory]
    [InlineData(null)]
    [InlineData("<html>")]
    public void The_next_run_has_the_mirrored_values_also_when_its_fetch_fails(string? answer)
    {
        Fetch(Fetch(new ProfileWorld(), Tuned).Restart(), answer);
        Assert.False(Config.isServiceReady);
        Assert.Equal((12, true, 2.25f, "5, 50"), (Config.spin_timer, Config.bannerads_enable_inuse, Config.openads_extraloading_time, Config.movesreduce_lvlno_start_end));
        Assert.Equal(12, Config.inter_ads_cap_level);
    }

    [Theory]
    [InlineData("{}", null)]
    [InlineData("""{ "spin_timer": "soon" }""", "spin_timer")]
    [InlineData("""{ "spin_timer": -1 }""", "spin_timer")]
    [InlineData("""{ "spin_timer": [1] }""", "spin_timer")]
    [InlineData("""{ "movesreduce_lvlno_start_end": "10" }""", "movesreduce_lvlno_start_end")]
    public void A_missing_or_bad_value_goes_back_to_its_default(string answer, string? badKey)
    {
        var game = Fetch(Fetch(new ProfileWorld(), Tuned).Restart(), answer);
        Assert.Equal((48, "10,500", false), (Config.spin_timer, Config.movesreduce_lvlno_start_end, Config.bannerads_enable_inuse));
        Assert.Equal(badKey is null ? [] : [badKey], game.Log.Select(static line => line.Split('\'')[1]));
    }

    private static ProfileWorld Fetch(ProfileWorld game, string? json)
    {
        Config.Source = new Source(json);
        FirebaseController.Instance.Begin(game.Profile);
        game.World.Run(3);
        return game;
    }
}
