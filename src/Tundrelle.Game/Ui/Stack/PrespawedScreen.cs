namespace Tundrelle.Game.Ui.Stack;

/// <summary>Marks a window that lives in the scene: it is switched on and off instead of made and destroyed.</summary>
public sealed class PrespawedScreen : Component
{
    /// <summary>A full screen hides the window below it. The back key closes it only if its <see cref="INavigationController"/> agrees.</summary>
    public bool isScreen { get; set; } = true;

    /// <summary>Its loading screen is the one that shows a tip.</summary>
    public bool loadsWithHint { get; set; }

    public SceneObject screenObject => Object;

    public string screenName => Object.Name;
}
