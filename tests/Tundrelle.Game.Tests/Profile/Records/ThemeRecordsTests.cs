using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Tests.Profile.Records;

public sealed class ThemeRecordsTests
{
    private static IEnumerable<int> Loaded => UserProfile.ThemelevelDetails!.Select(level => level.LevelNo);

    [Fact]
    public void One_set_is_loaded_at_a_time()
    {
        var profile = With(("Level_5", 4, 0), ("Level_10", 30, 1), ("Level_5", 1, 1), ("Level_5", 2, 1)).Profile;

        profile.GetThemeLevelDetails("Level_5");
        Assert.Equal([1, 2, 4], Loaded);
        Assert.Equal((4, 2), (UserProfile.Theme_lastUnlokedLevel, profile.GetThemeLastLevel("Level_5")));

        profile.GetThemeLevelDetails("Level_10");
        Assert.Equal((25, 1), (UserProfile.Theme_lastUnlokedLevel, profile.GetThemeLastLevel("Level_5")));

        profile.GetThemeLevelDetails("New");
        Assert.Equal([1], Loaded);
        Assert.Single(profile.Theme_xdoc_levelData.Entries, level => level["Theme"] == "New");
    }

    [Fact]
    public void Gaps_are_filled_once_under_the_name_of_their_set()
    {
        _ = new ProfileWorld();
        var game = With((UserProfile.CurrentTheme, 3, 1)).Restart();

        Assert.Equal([1, 2, 3], Loaded);
        Assert.Equal(Enumerable.Repeat(UserProfile.CurrentTheme, 3), game.Profile.Theme_xdoc_levelData.Entries.Select(level => level["Theme"]));
    }

    private static ProfileWorld With(params (string Theme, int Number, int Status)[] levels) => new(ProfileWorld.Folder(("Theme_LevelData.xml",
        $"<A>{string.Concat(levels.Select(level => $"<level Theme='{level.Theme}' LevelNo='{level.Number}' Status='{level.Status}' />"))}</A>")));
}
