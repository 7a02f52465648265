using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Ads.Playback;

/// <summary>Adverts stand outside the window stack, each on a canvas that fills the whole view and outlives a scene change.</summary>
internal static class AdCanvas
{
    /// <returns>The template's top node. Destroying its parent removes the canvas too.</returns>
    public static SceneObject Spawn([NamesContent(ContentKind.Template)] string template)
    {
        var canvas = new SceneObject(World.Current, nameof(AdCanvas));
        canvas.Add<Canvas>();
        canvas.KeepAcrossScenes();
        var top = canvas.World.Spawn(template, canvas);
        top.FollowLanguage();
        return top;
    }
}
