using Tundrelle.Engine.Storage;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Tests;

public class HeadStartTests
{
    [Fact]
    public void Only_a_player_without_progress_begins_at_a_later_level()
    {
        var store = new MemoryStore();
        foreach (int? unlock in new int?[] { 7, null, 9 })
        {
            var world = new World(new WorldOptions { Content = ShippedContent.All, Store = store });
            world.Log.Sink = static _ => { };
            GameStart.Begin(world, new StartOptions(Unlock: unlock, SkipMenu: true));
            world.Run(0.1);

            Assert.Equal(7, UserProfile.lastUnlokedLevel);
            Assert.Equal(Enumerable.Range(1, 7), UserProfile.levelDetails!.Select(static level => level.LevelNo));
            world.Quit();
        }
    }
}
