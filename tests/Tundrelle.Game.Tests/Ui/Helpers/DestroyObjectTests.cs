using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Sounds;
using Tundrelle.Engine.Templates;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Helpers;

namespace Tundrelle.Game.Tests.Ui.Helpers;

public sealed class DestroyObjectTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("effects").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void An_effect_leaves_its_place_after_its_delay_and_the_scene_after_another()
    {
        Directory.CreateDirectory(Path.Combine(_folder, "ParticleSpawn"));
        File.WriteAllText(Path.Combine(_folder, "ParticleSpawn", "puff.xml"), """<node><DestroyObject delay="1" /></node>""");
        var templates = new TemplateLibrary(_folder, PictureIndex.Empty, SoundIndex.Empty, ClipLibrary.Empty, typeof(DestroyObject).Assembly);
        var world = new World(new WorldOptions { Content = new GameContent { Templates = templates } });
        var hud = new SceneObject(world, "hud");

        for (int use = 0; use < 2; use++)
        {
            var puff = ParticleSpawner.ParticlePool.Spawn("puff", hud)!;
            world.Run(0.9);
            Assert.Equal(hud, puff.Parent);
            world.Run(0.2);
            Assert.Equal((ParticleSpawner.PartiplePoolRoot, true), (puff.Parent, puff.Active));
            world.Run(1);
            Assert.False(puff.Active);
        }
    }
}
