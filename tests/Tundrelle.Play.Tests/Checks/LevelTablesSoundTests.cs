using Tundrelle.Engine;
using Tundrelle.Engine.Storage;
using Tundrelle.Play.Checks.Levels;
using Xunit;

namespace Tundrelle.Play.Tests.Checks;

public sealed class LevelTablesSoundTests : IDisposable
{
    private const string Lists = "<Daily retries='1'/><DailyPaying retries='1'/>";

    private readonly string _folder = Directory.CreateTempSubdirectory("tables").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData("AlternateLevels", $"<Rule episode='2' levels='4'>{Lists}</Rule>", "episode order")]
    [InlineData("AlternateLevels", $"<Rule episode='1' levels='4'>{Lists}</Rule>", "level 4 is not in episode 1")]
    [InlineData("AlternateLevels", "<Rule episode='1' levels='2'/>", "not comma-separated numbers")]
    [InlineData("HardLevels", "<Episode episode='1' levels='2'/>", "level 2 is hard in only one")]
    [InlineData("LevelDifficulties", "<Difficulty name='Tough' levels='1'/>", "unknown name")]
    [InlineData("LevelDifficulties", "<Difficulty name='Hard' levels='1,1'/>", "level 1 is named twice")]
    [InlineData("LevelDifficulties", "<Difficulty>", "Difficulty")]
    [InlineData("LevelSymbols", "<Symbol name='Boss' levels='1,7'/>", "there is no level 7")]
    [InlineData("LevelSymbols", "<Symbol name='Boss' levels='1;2'/>", "not comma-separated numbers")]
    [InlineData("ThemeLevelSymbols", "<Symbol name='Boss' levels='1'/>", "there is no level 1")]
    public void A_planted_fault_is_found(string table, string rows, string fault)
    {
        File.WriteAllText(Path.Combine(_folder, "EpisodeLastLevels.xml"), "<T><Episode levels='3'/><Episode levels='3'/></T>");
        string tables = Directory.CreateDirectory(Path.Combine(_folder, "LevelTables")).FullName;
        foreach (string name in (string[])["AlternateLevels", "HardLevels", "LevelDifficulties", "LevelSymbols", "ThemeLevelSymbols"])
            File.WriteAllText(Path.Combine(tables, name + ".xml"), $"<T>{(name == table ? rows : "")}</T>");

        var found = new LevelTablesSound().Run(new GameContent { Files = new ResourceLibrary(_folder) });

        Assert.Contains(fault, Assert.Single(found).Text);
    }
}
