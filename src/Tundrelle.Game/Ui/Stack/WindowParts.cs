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
            if (!isOpened || name != window || Opened(name)?.FindBelow(parent) is not { } node || node.Find(NameOf(template)) is not null)
                return;
            var part = World.Current.Spawn(template, node);
            part.Name = NameOf(template);
            part.SetLayerBelow(node.Layer);
            part.FollowLanguage();
        };

    /// <summary>A template window is announced before it is on the stack.</summary>
    private static SceneObject? Opened(string name) => GameUIController.instance.UICanvas.Children.LastOrDefault(window => window.Name == name);

    private static string NameOf(string template) => template[(template.LastIndexOf('/') + 1)..];
}
