using Tundrelle.Engine.Storage;

namespace Tundrelle.Engine.Tests.Storage;

public sealed class DiskStoreTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("store").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void What_was_written_is_read_at_once_and_after_a_restart()
    {
        using (var store = new DiskStore(_folder))
        {
            store.Write("/a/b#=.xml", [1]);
            store.Write("/a/b#=.xml", [2]);
            store.Write("gone", [3]);
            store.Delete("gone");
            Assert.Equal([2], store.Read("a/b#=.xml")!);
            Assert.False(store.Exists("gone"));
        }
        using var again = new DiskStore(_folder);
        Assert.Equal([2], again.Read("a/b#=.xml")!);
        Assert.Equal(["a/b#=.xml"], again.List(""));
    }

    [Fact]
    public void A_folder_serves_one_store_at_a_time()
    {
        using (new DiskStore(_folder))
            Assert.Contains("in use", Assert.ThrowsAny<IOException>(() => new DiskStore(_folder)).Message);

        // The lock file is still there, as it is after a kill.
        using var next = new DiskStore(_folder);
    }

    [Theory]
    [InlineData("../out")]
    [InlineData("a/../../out")]
    [InlineData("c:/out")]
    public void Names_cannot_leave_the_folder(string name)
    {
        using var store = new DiskStore(_folder);
        Assert.Throws<ArgumentException>(() => store.Write(name, [1]));
    }

    [Fact]
    public void Preferences_keep_odd_keys_and_texts()
    {
        var store = new MemoryStore();
        var first = new World(new WorldOptions { Store = store });
        first.Preferences.SetString("key ", "a\tb\\\n");
        first.Preferences.SetFloat("f", 0.1f);
        first.Quit();
        var second = new World(new WorldOptions { Store = store });
        Assert.Equal("a\tb\\\n", second.Preferences.GetString("key "));
        Assert.Equal(0.1f, second.Preferences.GetFloat("f"));
        Assert.Equal(7, second.Preferences.GetInt("none", 7));
    }
}
