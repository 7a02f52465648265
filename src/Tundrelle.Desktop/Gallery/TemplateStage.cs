using Tundrelle.Engine;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Samples;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Desktop.Gallery;

internal static class TemplateStage
{
    /// <summary>Shows a template with its sample data in an empty world.</summary>
    /// <returns>Whether it is a screen or part of one, not an object in the scene.</returns>
    public static bool Show(World world, string path)
    {
        var canvas = new SceneObject(world, "UICanvas");
        canvas.Add<Canvas>();
        SampleData.Prepare(path);
        var thing = world.Spawn(path, canvas);
        if (thing.Rect is null)
            thing.SetParent(null, keepWorld: false);
        SampleData.Fill(thing, path);
        thing.FollowLanguage();
        return thing.Rect is not null || thing.GetBelow<Canvas>() is not null;
    }
}
