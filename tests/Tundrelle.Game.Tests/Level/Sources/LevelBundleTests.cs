using System.IO.Compression;
using Tundrelle.Engine.Storage;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Sources;

namespace Tundrelle.Game.Tests.Level.Sources;

public sealed class LevelBundleTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("bundle").FullName;

    private string Archive => Path.Combine(_folder, "levels.zip");

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void A_hand_made_file_takes_precedence_and_the_archive_is_opened_once()
    {
        string loose = Directory.CreateDirectory(Path.Combine(_folder, "levels")).FullName;
        foreach (int number in (int[])[1, 2, 3])
            File.WriteAllText(Path.Combine(loose, $"Level-{number}.xml"), LevelDocument.OfSide(4).Write());
        ZipFile.CreateFromDirectory(loose, Archive);
        Array.ForEach(Directory.GetFiles(loose), File.Delete);
        File.WriteAllText(Path.Combine(loose, "Level-1.xml"), LevelDocument.OfSide(5).Write());
        var files = new ResourceLibrary(_folder);

        Assert.Equal((5, 4, null), (RowsOf("Level-1"), RowsOf("Level-2"), RowsOf("Level-9")));
        File.Delete(Archive);
        Assert.Equal(4, RowsOf("Level-3"));

        int? RowsOf(string level) => new LevelBundle(files, "levels").Load(level)?.Grid.Rows;
    }

    [Fact]
    public void An_archive_that_cannot_be_opened_holds_no_level()
    {
        File.WriteAllText(Archive, "damaged");

        Assert.Null(new LevelBundle(new ResourceLibrary(_folder), "levels").Load("Level-1"));
    }
}
