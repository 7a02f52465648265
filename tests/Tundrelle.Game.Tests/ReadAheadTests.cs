using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Samples;

namespace Tundrelle.Game.Tests;

public class ReadAheadTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Files_that_were_read_ahead_give_the_stored_progress(bool isLevelFileDamaged)
    {
        using var folder = new TemporaryFolder();
        using var store = new DiskStore(folder.Path);
        var world = Launch(store, readsAhead: false);
        SampleProgress.WinLevels(UserProfile.instance!, 7);
        world.Quit();
        world = Launch(store, readsAhead: false);
        world.Run(10);
        world.Quit();
        if (isLevelFileDamaged)
            store.Write("LevelData.xml", [1, 2, 3]);

        world = Launch(store, readsAhead: true);

        Assert.Equal(100_007, UserProfile.instance!.GetLevelData(7, "")!.LevelScore);
        Assert.Contains(CloudLink.Current.BackEnd.Tables.Scan(Schema.Levels).Value, static row => row.Int("LevelNo") == 7);
        Assert.Equal(0, world.Log.ErrorCount);
    }

    private static World Launch(IStore store, bool readsAhead)
    {
        var world = new World(new WorldOptions { Content = TestContent.All, Store = store });
        world.Log.Sink = static _ => { };
        if (readsAhead)
            GameStart.ReadAhead(world);
        GameStart.Begin(world, new StartOptions(Level: 1));
        world.Step();
        world.Step();
        return world;
    }

    private sealed class TemporaryFolder : IDisposable
    {
        public string Path { get; } = Directory.CreateTempSubdirectory("tundrelle").FullName;

        public void Dispose() => Directory.Delete(Path, recursive: true);
    }
}
