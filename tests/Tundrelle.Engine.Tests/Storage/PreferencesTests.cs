using System.Text;
using Tundrelle.Engine.Storage;

namespace Tundrelle.Engine.Tests.Storage;

public class PreferencesTests
{
    private const string Main = Preferences.FileName, Copy = Preferences.CopyName;

    [Theory]
    [InlineData(Main, "", "7")]
    [InlineData(Main, "\0\0\0\0", "7")]
    [InlineData(Main, "half", "7")]
    [InlineData(Main, null, "7")]
    [InlineData(Main, "Id\t5", "5")] // written by an earlier version of the game
    public void A_damaged_file_is_replaced_by_its_copy(string file, string? content, string id)
    {
        var store = new MemoryStore();
        var world = new World(new() { Store = store });
        world.Preferences.SetString("Id", "7");
        world.Preferences.SetString("Name", "Ada\t\n");
        world.Quit();
        byte[] whole = store.Read(Main)!;
        if (content is null)
            store.Delete(file);
        else
            store.Write(file, content == "half" ? whole[..(whole.Length / 2)] : Encoding.UTF8.GetBytes(content));

        var next = new World(new() { Store = store });
        Assert.Equal(id, next.Preferences.GetString("Id"));
        next.Preferences.SetString("Id", "7");
        next.Preferences.SetString("Name", "Ada\t\n");
        next.Quit();
        Assert.Equal(whole, store.Read(Main));
        Assert.Equal(whole, store.Read(Copy));
    }
}
