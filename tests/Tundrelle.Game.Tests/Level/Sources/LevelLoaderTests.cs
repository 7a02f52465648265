using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Tests.Profile;

namespace Tundrelle.Game.Tests.Level.Sources;

public sealed class LevelLoaderTests : IDisposable
{
    private const string Rules = """
        <Daily retries='2,4' interval='3'/><DailyPaying retries='1' interval='0'/>
        <SuperEasy afterDays='2' interval='2'/><NonDaily afterDays='2' interval='4'/>
        """;

    private readonly TemporaryFiles _files = new(
        ("DataFiles/UserData.xml", "<A><PurchasedGold value='0'/></A>"),
        ("EpisodeLastLevels.xml", "<T><Episode levels='20'/><Episode levels='20'/><Episode levels='20'/></T>"),
        ("LevelTables/AlternateLevels.xml", $"<T><Rule levels='5,19'>{Rules}</Rule><Rule levels='21,x'>{Rules}</Rule></T>"));

    private readonly ProfileWorld _game;

    public LevelLoaderTests() => _game = new(files: _files.Library);

    public void Dispose() => _files.Dispose();

    /// <param name="variants">The initial of the variant after 1, 2, 3 ... retries.</param>
    [Theory]
    [InlineData(5, false, 0, 0, "RARARRARRA")]
    [InlineData(5, true, 0, 0, "ARRRRRRRRR")]
    [InlineData(5, false, 3, 25, "RSRSRSASRS")] // back on each of three days
    [InlineData(5, false, 1, 50, "RRRARRRARR")] // a day skipped
    [InlineData(6, false, 0, 0, "RRRR")] // not listed
    [InlineData(21, false, 0, 0, "RRRR")] // a bad entry
    [InlineData(41, false, 0, 0, "RRRR")] // no entry
    [InlineData(61, false, 0, 0, "RRRR")] // no episode
    public void Retries_and_days_choose_the_variant(int level, bool isPaying, int returns, int hoursBetween, string variants)
    {
        UserProfile.SetPurchasedGold(isPaying ? 1 : 0, false);
        Assert.Equal(LevelType.Regular, LevelLoader.GetLevelType(level));
        for (int visit = 0; visit < returns; visit++)
        {
            _game.Now = _game.Now.AddHours(hoursBetween);
            LevelLoader.GetLevelType(level);
        }

        Assert.Equal(variants, string.Concat(Enumerable.Range(1, variants.Length).Select(retries =>
        {
            SetRetries(level, retries);
            return LevelLoader.GetLevelType(level).ToString()[0];
        })));
    }

    [Theory]
    [InlineData(1, "MMMR")]
    [InlineData(2, "RRRR")]
    [InlineData(int.MaxValue, "RRRR")] // from a damaged record: no sum has room for more
    public void Level_19_is_medium_plus_three_times_for_a_player_who_hardly_failed(int retriesBefore, string variants)
    {
        SetRetries(17, retriesBefore == int.MaxValue ? 1 : 0);
        SetRetries(18, retriesBefore);

        Assert.Equal(variants, string.Concat(variants.Select(_ => LevelLoader.GetLevelType(19).ToString()[0])));
    }

    [Fact]
    public void An_unreadable_date_counts_as_absent()
    {
        _game.World.Preferences.SetString("Level_Start_Date_5", "31.12.2025 10:00");
        LevelLoader.GetLevelType(5);
        _game.Now = _game.Now.AddHours(5);

        Assert.Equal(1, LevelLoader.levelPlayingDays(5));
    }

    private void SetRetries(int level, int retries) => _game.Profile.UpdateLevelData(new() { LevelNo = level, LevelRetry = retries }, false, "");
}
