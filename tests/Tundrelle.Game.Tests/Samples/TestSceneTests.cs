using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Tests.Samples;

public sealed class TestSceneTests
{
    [Fact]
    public async Task Eight_worlds_side_by_side_come_to_the_same_state()
    {
        string[] states = await Task.WhenAll(Enumerable.Range(0, 8).Select(_ => Task.Run(Play)));
        Assert.Single(states.Distinct());
        Assert.Contains("Candy_7", states[0]);
    }

    /// <summary>Lets the candies drop, clicks on the button that drops them again, and stops halfway.</summary>
    private static string Play()
    {
        var world = new World(new WorldOptions { Seed = 5, Content = ShippedContent.All });
        GameStart.Begin(world, new StartOptions(Screen: "TestScene"));
        world.Run(2);
        world.Find("btn-drop")!.Get<Button>()!.Press();
        world.Run(.7);
        Assert.Equal(0, world.Log.ErrorCount);
        return string.Join('\n', world.Root.GetAllBelow<Rectangle>().Select(box => box.Object)
            .Concat(world.Find("candies")!.Children).Select(thing => $"{thing.Path} {thing.Position} {thing.Angle} {thing.WorldScale}"));
    }
}
