using Tundrelle.Engine.Tests.Templates;

namespace Tundrelle.Engine.Tests.Scenes;

public sealed class SceneLoadTests : IDisposable
{
    private readonly TemplateFixture _templates = new TemplateFixture()
        .Write("First", "<node><node name='old'/><node name='manager'/></node>")
        .Write("Second", "<node><node name='new'/></node>")
        .Write("Tiles", "<box><row size='200 50'><box name='left' size='100 50'/><box name='right' size='100 50'/></row></box>");

    public void Dispose() => _templates.Dispose();

    [Fact]
    public void A_new_scene_replaces_all_but_what_is_kept_at_the_end_of_the_step()
    {
        var world = _templates.World;
        var log = new List<string>();
        world.SceneLoaded += name => log.Add($"{name} {world.Find("new")?.Name}");
        world.LoadScene("First");
        world.Step();
        world.Find("manager")!.KeepAcrossScenes();

        var load = world.LoadScene("Second");
        Assert.NotNull(world.Find("old"));
        Assert.False(load.IsDone);
        world.Step();

        Assert.True(load.IsDone);
        Assert.Null(world.Find("old"));
        Assert.NotNull(world.Find("manager"));
        Assert.Equal(["First ", "Second new"], log);
    }

    [Fact]
    public void A_new_scene_is_laid_out_before_it_is_first_drawn()
    {
        var world = _templates.World;

        world.LoadScene("Tiles");
        world.Step();

        Assert.Equal(100, world.Find("right")!.LocalPosition.X - world.Find("left")!.LocalPosition.X);
    }
}
