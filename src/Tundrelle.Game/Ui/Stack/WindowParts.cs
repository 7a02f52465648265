using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Ui.Stack;

/// <summary>Lets a feature put a part of its own into a window that does not know the feature.</summary>
public static class WindowParts
{
    /// <summary>From now on each opening of the window adds the template to one of its nodes. The part decides whether it shows.</summary>
    public static void Add(string window, string parent, [NamesContent(ContentKind.Template)] string template)
        => StackManager.OnScreenStatusUpdatedEvent += (isOpened, name) =>
        {
            if (isOpened && name == window && Opened(name)?.FindBelow(parent) is { } node && node.Find(NameOf(template)) is null)
                node.SpawnPart(template, NameOf(template));
        };

    /// <summary>Spawns a template below a node, on the node's layer and in the player's language.</summary>
    /// <param name="name">Replaces the name that the template gives it.</param>
    public static SceneObject SpawnPart(this SceneObject parent, [NamesContent(ContentKind.Template)] string template, string? name = null)
    {
        var part = parent.World.Spawn(template, parent);
        if (name is not null)
            part.Name = name;
        part.SetLayerBelow(parent.Layer);
        part.FollowLanguage();
        return part;
    }

    /// <summary>A template window is announced before it is on the stack.</summary>
    private static SceneObject? Opened(string name) => GameUIController.instance.UICanvas.Children.LastOrDefault(window => window.Name == name);

    private static string NameOf(string template) => template[(template.LastIndexOf('/') + 1)..];
}
