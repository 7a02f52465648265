namespace Tundrelle.Game.Ui.Stack;

/// <summary>Marks a window that lives in the scene: it is switched on and off instead of made and destroyed.</summary>
public sealed class PrespawedScreen : Component
{
    /// <summary>A full screen hides the window below it. It closes with the back key only if it answers it.</summary>
    public bool isScreen { get; set; } = true;

    /// <summary>Its loading screen is the one that shows a tip.</summary>
    public bool loadsWithHint { get; set; }

    public SceneObject screenObject => Object;

    public string screenName => Object.Name;
}
