using System.IO.Compression;
using System.Xml.Linq;
using Tundrelle.Content.Levels;
using Tundrelle.Levels.Lines;
using Xunit;

namespace Tundrelle.Content.Tests.Levels;

public sealed class LevelStepTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("levels").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void A_hand_made_level_takes_the_place_of_its_line_in_the_bundle_the_variant_and_the_tables()
    {
        Write("elements.txt", "jelly 5 - 7 G1 C43\nmole 7 Boss 11 G8");
        Write("layouts/all.layout", "layout row\n. a .");
        Write("parts/all.part", "terrain middle: w is mark = 1\nground snow: w = jelly; goal jelly");
        Write("level-normal/Level-59.xml", "<Level><NoOfMoves>16</NoOfMoves><Objectives>False,,,,,,,,True</Objectives></Level>");
        foreach (var set in LevelSet.All)
            Write($"lines/{set.Name}.tsv", string.Concat(set.Slots.Select(static slot => $"{slot.Name} row/middle+snow - 1234 100 jelly 20 1,2,3 {slot.Difficulty} -\n")));

        Assert.Equal(0, LevelStep.Run(Path.Combine(_folder, "in"), Path.Combine(_folder, "out")));

        using var bundle = ZipFile.OpenRead(Built("level-normal.zip"));
        Assert.Equal(["20", "25", "20", null, null, "20"], ((string[])["48", "48_SPL", "58", "58_SPL", "59", "59_SPL"]).Select(MovesOf));
        Assert.True(File.Exists(Built("level-normal/Level-59.xml")));
        var boss = XElement.Load(Built("LevelTables/LevelSymbols.xml")).Elements().Single(static row => (string?)row.Attribute("name") == "Boss");
        Assert.Equal(("59", "59"), (boss.Attribute("levels")!.Value, boss.Attribute("hard")!.Value));
        Assert.Equal(["5,7", "59,11"], File.ReadLines(Built("LevelTables/LoadingTips.csv")).Index().Where(static row => row.Index is 4 or 58).Select(static row => row.Item));
        Assert.All(XElement.Load(Built("LevelTables/HardLevels.xml")).Elements().Skip(1), static row => Assert.Equal(2, row.Attribute("levels")!.Value.Split(',').Length));
        var sets = XElement.Load(Built("LevelTables/TournamentLevelSlots.xml")).Descendants("Set").ToList();
        Assert.Equal(20, sets.Count);
        Assert.All(sets, static set => Assert.Equal(["EasyMedium", "Medium", "Hard"], set.Elements().Attributes("name").Select(static name => name.Value)));

        string? MovesOf(string level) => bundle.GetEntry($"Level-{level}.xml") is { } entry ? XElement.Load(entry.Open()).Element("NoOfMoves")!.Value : null;
    }

    private string Built(string path) => Path.Combine(_folder, "out", "levels", path);

    private void Write(string path, string text)
    {
        var file = new FileInfo(Path.Combine(_folder, "in", "levels", path));
        file.Directory!.Create();
        File.WriteAllText(file.FullName, text);
    }
}
