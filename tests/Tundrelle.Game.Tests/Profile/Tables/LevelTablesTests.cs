using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Tables;

namespace Tundrelle.Game.Tests.Profile.Tables;

public sealed class LevelTablesTests : IDisposable
{
    private readonly TemporaryFiles _files = new(
        ("EpisodeLastLevels.xml", "<T><Episode levels='20'/><Episode levels='5'/></T>"),
        ("LevelTables/LevelSymbols.xml", "<T><S name='Yeti' levels='21,5,x,3' hard='5'/><S name='Boss' levels='3,10'/></T>"),
        ("LevelTables/ThemeLevelSymbols.xml", "<T><S name='Float' levels='25,26' hard='25'/></T>"),
        ("LevelTables/LevelDifficulties.xml", "<T><D name='Easy' levels='1,21'/><D name='Hard' levels='1,22,26'/></T>"),
        ("LevelTables/HardLevels.xml", "<T><E episode='1' levels='5'/></T>"));

    private readonly ProfileWorld _game;

    public LevelTablesTests() => _game = new(files: _files.Library);

    public void Dispose() => _files.Dispose();

    [Theory]
    [InlineData(1, "3 Yeti, 3 Boss, 5 Yeti!, 10 Boss")]
    [InlineData(2, "21 Yeti")]
    [InlineData(3, "")]
    public void An_episode_gets_the_symbols_of_its_own_levels(int episode, string rows) => Assert.Equal(rows, Symbols(episode));

    [Fact]
    public void No_level_of_the_special_episode_is_hard()
    {
        NowPlaying.IsThemeEpisode = true;
        Assert.Equal("25 Float", Symbols(1));
    }

    [Fact]
    public void The_first_rule_gives_the_difficulty()
    {
        Assert.Equal(LevelDifficulty.Easy, LevelDifficultiesGetter.GetLevelDifficulty(1));
        Assert.Equal(LevelDifficulty.MediumPlus, LevelDifficultiesGetter.GetLevelDifficulty(2));
        Assert.Equal([22], Assert.Single(LevelDifficultiesGetter.GetEpisodeDifficulty(2)).Levels);
        Assert.Equal((true, false), (_game.Profile.IsHardLevel(5), _game.Profile.IsHardLevel(6)));
    }

    [Fact]
    public void A_downloaded_episode_brings_its_rules_while_the_map_is_on_it()
    {
        LevelTables.AddEpisode(2, new(null, [new("23", LevelSymbol.Pretzel, "0")], [new("23", LevelDifficulty.Medium)]));
        Assert.Equal("21 Yeti", Symbols(2));

        UserProfile.isRuntimeEpisode = true;
        Assert.Equal(("23 Pretzel", "21 Yeti"), (Symbols(2), Symbols(2, isFromScrollManager: true)));
        Assert.Equal(LevelDifficulty.Medium, LevelDifficultiesGetter.GetLevelDifficulty(23));
    }

    private static string Symbols(int episode, bool isFromScrollManager = false) => string.Join(", ", LevelSymbolGetter
        .GetLevelSymbolsForEpisode(episode, isFromScrollManager).Select(row => $"{row.level} {row.levelSymbol}{(row.isHardLevel ? "!" : "")}"));
}
