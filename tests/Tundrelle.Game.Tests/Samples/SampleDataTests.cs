using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Tests.Samples;

public class SampleDataTests
{
    [Fact]
    public void Every_template_can_be_shown_alone()
    {
        List<string> faults = [];
        foreach (string path in ShippedContent.All.Templates.Paths)
        {
            var world = new World(new WorldOptions { Content = ShippedContent.All });
            world.Log.Sink = text => faults.Add($"{path}: {text}");
            GameStart.Begin(world, new StartOptions(Screen: path));
            world.Run(0.2);
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void A_screen_alone_shows_the_progress_that_was_asked_for()
    {
        GameStart.Begin(new World(new WorldOptions { Content = ShippedContent.All }), new StartOptions(Screen: "EpisodeScreen", Unlock: 300));
        Assert.Equal(300, UserProfile.lastUnlokedLevel);
    }
}
