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
    public void A_foreign_file_that_no_stored_one_could_be_named_like_is_not_listed()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows allows no such name.");
        using var store = new DiskStore(_folder);
        File.WriteAllText(Path.Combine(_folder, "Screenshot 12:30.png"), "");
        File.WriteAllText(Path.Combine(_folder, "Level-1.xml"), "");
        Assert.Equal(["Level-1.xml"], store.List(""));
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

    [Fact]
    public void A_changed_preference_is_stored_by_the_end_of_the_step()
    {
        var store = new MemoryStore();
        var killed = new World(new WorldOptions { Store = store });
        killed.Preferences.SetInt("lives", 3);
        killed.Step();

        Assert.Equal(3, new World(new WorldOptions { Store = store }).Preferences.GetInt("lives"));
    }

    [Theory]
    [InlineData("mark.staged", 1)] // stopped while the new versions were written
    [InlineData("mark", 2)] // stopped between the renames
    public void An_interrupted_transaction_leaves_all_files_old_or_all_new(string blocked, byte version)
    {
        using (var store = new DiskStore(_folder))
        {
            store.WriteTogether(Version(1));
            store.Flush();
            File.Delete(Path.Combine(_folder, blocked));
            Directory.CreateDirectory(Path.Combine(_folder, blocked));
            store.WriteTogether(Version(2));
        }
        Directory.Delete(Path.Combine(_folder, blocked));

        using var again = new DiskStore(_folder);
        Assert.Equal([version, version], again.List("").Select(name => again.Read(name)![0]));
    }

    [Fact]
    public void A_failed_transaction_goes_out_with_the_next_one()
    {
        using var store = new DiskStore(_folder);
        var obstacle = Directory.CreateDirectory(Path.Combine(_folder, "coins.staged"));
        store.WriteTogether(Version(1));
        store.Flush();
        obstacle.Delete();

        store.WriteTogether([new("mark", new([2]))]);
        store.Flush();

        Assert.Equal([1], File.ReadAllBytes(Path.Combine(_folder, "coins")));
    }

    [Fact]
    public void A_failed_transaction_goes_out_by_itself_once_the_disk_takes_it()
    {
        using var store = new DiskStore(_folder);
        var obstacle = Directory.CreateDirectory(Path.Combine(_folder, "coins.staged"));
        store.WriteTogether(Version(1));
        store.Flush();
        Assert.Equal((true, false), (store.HasFailed, store.IsSafe));
        obstacle.Delete();

        Assert.True(SpinWait.SpinUntil(() => !store.HasFailed && store.IsSafe, TimeSpan.FromSeconds(30)));
        Assert.Equal([1], File.ReadAllBytes(Path.Combine(_folder, "mark")));
    }

    [Fact]
    public async Task A_program_that_ends_while_another_one_holds_a_file_still_saves()
    {
        var store = new DiskStore(_folder);
        var obstacle = Directory.CreateDirectory(Path.Combine(_folder, "coins.staged"));
        store.WriteTogether(Version(1));
        store.Flush();

        var end = Task.Run(store.Dispose, TestContext.Current.CancellationToken);
        await Task.Delay(500, TestContext.Current.CancellationToken);
        obstacle.Delete();
        await end;
        Assert.Equal([1], File.ReadAllBytes(Path.Combine(_folder, "coins")));
    }

    [Fact]
    public void A_folder_that_was_moved_away_gets_its_files_when_it_is_back_and_no_second_one_is_made()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows moves no folder that is in use.");
        string elsewhere = _folder + "-moved";
        using var store = new DiskStore(_folder);
        Directory.Move(_folder, elsewhere);
        store.WriteTogether(Version(1));
        store.Flush();
        Assert.True(store.HasFailed);

        Directory.Move(elsewhere, _folder);
        store.Flush();
        Assert.Equal([1], File.ReadAllBytes(Path.Combine(_folder, "coins")));
    }

    [Fact]
    public void A_file_that_another_program_holds_is_not_taken_for_missing_unless_its_copy_can_be_read()
    {
        DiskStore.RequireAccess(_folder, ["coins"]); // a new player has none
        using (Hold("coins"))
        {
            Assert.Throws<IOException>(() => DiskStore.RequireAccess(_folder, ["coins"]));
            File.WriteAllText(Path.Combine(_folder, "coins.copy"), "1");
            DiskStore.RequireAccess(_folder, ["coins"]);
            using (Hold("coins.copy"))
                Assert.Throws<IOException>(() => DiskStore.RequireAccess(_folder, ["coins"]));
        }

        FileStream Hold(string name) => new(Path.Combine(_folder, name), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
    }

    [Fact]
    public void A_transaction_that_was_interrupted_does_not_undo_a_later_write()
    {
        using var store = new DiskStore(_folder);
        var obstacle = Directory.CreateDirectory(Path.Combine(_folder, "mark"));
        store.WriteTogether(Version(1));
        store.Flush();
        obstacle.Delete();
        store.Write("mark", [2]);
        store.Flush();

        store.WriteTogether([new("coins", new([3]))]);
        store.Flush();
        Assert.Equal([2], store.Read("mark")!);
    }

    [Fact]
    public void A_single_file_that_cannot_be_written_keeps_no_progress_back()
    {
        using var store = new DiskStore(_folder);
        Directory.CreateDirectory(Path.Combine(_folder, "analytics.log"));
        store.Write("analytics.log", [1]);
        store.WriteTogether(Version(1));
        store.Flush();
        Assert.False(store.HasFailed);
    }

    [Fact]
    public void A_file_that_does_not_fit_on_the_disk_leaves_no_half_behind()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only Linux has a file that is always full.");
        using var store = new DiskStore(_folder);
        string half = Path.Combine(_folder, "analytics.log.part");
        File.CreateSymbolicLink(half, "/dev/full");
        store.Write("analytics.log", [1]);
        store.Flush();
        Assert.False(File.Exists(half));
    }

    private static StoredFile[] Version(byte number) => [new("coins", new([number])), new("mark", new([number]))];
}
