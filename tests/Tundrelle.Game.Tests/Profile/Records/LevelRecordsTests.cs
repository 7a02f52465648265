using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Records;

namespace Tundrelle.Game.Tests.Profile;

public sealed class LevelRecordsTests
{
    private ProfileWorld _game = new();

    private UserProfile Profile => _game.Profile;

    [Fact]
    public void Every_field_of_a_record_is_stored()
    {
        var level = new LevelData { LevelNo = 1 };
        int value = 1;
        foreach (var property in typeof(LevelData).GetProperties())
        {
            if (property.Name is nameof(LevelData.LevelNo) or nameof(LevelData.EpisodeNumber) or nameof(LevelData.status) or nameof(LevelData.Theme)
                or nameof(LevelData.FB_Id) or nameof(LevelData.Unique_Id))
            {
                continue;
            }
            value++;
            property.SetValue(level, property.PropertyType == typeof(int) ? value : $"{value}_{value}");
        }
        Profile.UpdateLevelData(level, true, "");
        _game = _game.Restart();

        Assert.Equal(level with { EpisodeNumber = 1, Unique_Id = "" }, Profile.GetLevelData(1, ""));
    }

    [Fact]
    public void Gaps_between_levels_are_filled()
    {
        _game = WithLevels("<level LevelNo='5' /><level LevelNo='1' /><level LevelNo='2' LevelScore='x' /><level LevelNo='x' />");

        Assert.Equal([1, 2, 3, 4, 5], UserProfile.levelDetails!.Select(level => level.LevelNo));
        Assert.Equal(5, UserProfile.lastUnlokedLevel);
        Assert.Equal("NA", Profile.GetLevelData(1, "")!.LevelType);
        Assert.Equal("M", Profile.GetLevelData(3, "")!.LevelType);
        Assert.Equal(3, Profile.xdoc_levelData.Entries.Count(level => level["LevelNo"] is "3" or "4" or "5"));
    }

    [Theory]
    [InlineData(-5, false)]
    [InlineData(int.MaxValue, true)]
    public void Gaps_are_filled_only_among_the_levels_of_the_game(int number, bool unlocksAll)
    {
        _game = WithLevels($"<level LevelNo='{number}' />");

        Assert.Empty(_game.Log);
        Assert.Equal(unlocksAll ? UserProfile.TotalLevels : 1, UserProfile.lastUnlokedLevel);
        Assert.Equal(unlocksAll ? UserProfile.TotalLevels + 1 : 0, UserProfile.levelDetails!.Count);
    }

    [Fact]
    public void The_best_of_two_plays_stays()
    {
        Profile.UpdateLevelData(new() { LevelNo = 1, LevelScore = 900, LevelStar = 3, RemainingMoves = 2, CompTime = "first" }, true, "");
        Profile.UpdateLevelData(new() { LevelNo = 1, LevelScore = 1000, LevelStar = 1, RemainingMoves = 1, CompTime = "second" }, true, "");

        var level = Profile.GetLevelData(1, "")!;
        Assert.Equal((1000, 3, 2, "second"), (level.LevelScore, level.LevelStar, level.RemainingMoves, level.CompTime));
    }

    [Fact]
    public void Failures_count_until_the_first_win()
    {
        Profile.UpdateRetryCount(2, "");
        Profile.UpdateRetryCount(2, "");
        Profile.UpdateLevelData(new() { LevelNo = 1, LevelScore = 10 }, true, "");
        Profile.UpdateRetryCount(1, "");
        _game = _game.Restart();

        Assert.Equal((0, 2), (Profile.GetLevelData(1, "")!.LevelRetry, Profile.GetLevelData(2, "")!.LevelRetry));
        Assert.False(Profile.isSplLevelLoad(2, 0));
        Assert.True(Profile.isSplLevelLoad(2, 2));
        Assert.False(Profile.isSplLevelLoad(9000, 6));
    }

    [Theory]
    [InlineData("1-10=3;5-20=1;", 7, 3)]
    [InlineData("1-10=3;5-20=1;", 99, 1)]
    [InlineData("", 1, 7)]
    [InlineData("x-y=z;1-900=5", 500, 2)]
    [InlineData("x-y=z;1-900=5", 501, 5)]
    public void The_retry_text_says_when_the_special_file_is_due(string text, int level, int failures)
    {
        _game.World.Preferences.SetString("spl_level_retries", text);
        Profile.SetSPLRetryData();

        Assert.Equal((false, true), (Profile.isSplLevelLoad(level, failures - 1), Profile.isSplLevelLoad(level, failures)));
    }

    [Fact]
    public void Statistics_go_to_the_last_unlocked_level()
    {
        Profile.SetPowerCount(9, 5, PowerSetOperation.ReceivedFree, isPowerUsed: false);
        Profile.UpdateLevelField(UpdatedLevelDataField.RocketPop, 1);
        Profile.UpdateLevelField(UpdatedLevelDataField.RocketPop, 2);
        Profile.UpdateLevelField(UpdatedLevelDataField.TotalCoinsSpend, 10);
        NowPlaying.Tournament = new(5, 1, 1);
        Profile.UpdateLevelField(UpdatedLevelDataField.TotalCoinsSpend, 10);

        var level = Profile.GetLevelData(1, "")!;
        Assert.Equal(("5_3", 3, 10), (level.RocketPop, level.TotalUsedBoostPower, level.TotalCoinsSpend));
    }

    [Fact]
    public void Special_levels_have_records_of_their_own()
    {
        string theme = UserProfile.CurrentTheme;
        Profile.CreatenodeWithDefaultValue(2, theme);
        Profile.UpdateLevelData(Profile.GetLevelData(2, theme)! with { LevelScore = 7 }, true, theme);
        _game = _game.Restart();

        Assert.Equal(7, Profile.GetLevelData(2, theme)!.LevelScore);
        Assert.Equal(2, UserProfile.Theme_lastUnlokedLevel);
        Assert.Null(Profile.GetLevelData(2, ""));
        Assert.Null(Profile.GetLevelData(2, "Level_5"));
    }

    [Fact]
    public void New_levels_open_to_players_who_had_completed_all()
    {
        _game.World.Preferences.SetInt("TotalLevelBeforeUpdate", 1);
        _game.World.Preferences.SetInt($"NewVersionWith{UserProfile.TotalLevels}Levels", 0);
        Profile.UpdateLevelData(new() { LevelNo = 1, LevelScore = 10 }, true, "");
        _game = _game.Restart();
        Assert.Equal(2, UserProfile.lastUnlokedLevel);

        _game = _game.Restart();
        Assert.Equal(2, UserProfile.lastUnlokedLevel);
    }

    private static ProfileWorld WithLevels(string levels) => new(ProfileWorld.Folder(("LevelData.xml", $"<A>{levels}</A>")));
}
