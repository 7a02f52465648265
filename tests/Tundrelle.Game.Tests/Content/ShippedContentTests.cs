namespace Tundrelle.Game.Tests.Content;

public class ShippedContentTests
{
    [Fact]
    public void Every_template_loads_without_a_fault_and_can_be_made()
    {
        var world = new World(new WorldOptions { Content = ShippedContent.All });
        var templates = ShippedContent.All.Templates;
        Assert.NotEmpty(templates.Paths);
        Assert.Empty(templates.StyleFaults);
        foreach (string path in templates.Paths)
        {
            Assert.Empty(templates.Find(path)!.Faults);
            world.Spawn(path).DestroyNow();
        }
        Assert.Equal(0, world.Log.ErrorCount);
    }
}
