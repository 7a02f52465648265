using Tundrelle.Engine.Storage;

namespace Tundrelle.Engine.Tests.Storage;

public sealed class MemoryStoreTests
{
    [Fact]
    public async Task A_file_that_is_read_ahead_is_found_while_others_are_written()
    {
        var store = new MemoryStore();
        store.Write("500", [1]);
        var writing = Task.Run(
            () =>
            {
                for (int i = 0; i < 50_000; i++)
                {
                    string name = $"{i * 7919 % 1000}.xml";
                    store.Write(name, [2]);
                    if (i % 3 != 0)
                        store.Delete(name);
                }
            },
            TestContext.Current.CancellationToken);
        int missed = 0;
        while (!writing.IsCompleted)
            missed += store.Read("500") is null ? 1 : 0;
        await writing;
        Assert.Equal(0, missed);
    }
}
