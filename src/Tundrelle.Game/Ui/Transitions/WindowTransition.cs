using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Ui.Transitions;

/// <summary>
/// Plays the template's tweens "0" on opening and "1" on closing, and removes the window once it has closed.
/// </summary>
public sealed class WindowTransition : Component
{
    public bool doAnimateOnSpawn { get; set; } = true;

    public bool doAnimateOnDespawn { get; set; } = true;

    /// <summary>Destroys the closed window. A window that lives in the scene is always only deactivated.</summary>
    public bool RemoveOnDespawn { get; set; } = true;

    /// <summary>Resets the window's position before it is removed.</summary>
    public bool ResetOnDespawn { get; set; } = true;

    /// <summary>Seconds from the beginning of the closing to the removal.</summary>
    public float DespawnDelay { get; set; } = 0.4f;

    public bool doPlayTransitionSound { get; set; } = true;

    public void OnWindowSpawn()
    {
        CancelCalls(nameof(RemoveScreen));
        if (!doAnimateOnSpawn)
            return;
        Object.RestartTween("0", below: true);
        if (doPlayTransitionSound)
            GameUIController.instance.PlayPopupSound();
    }

    public void OnWindowDespawn()
    {
        if (doAnimateOnDespawn)
            Object.RestartTween("1", below: true);
        Later(DespawnDelay, RemoveScreen);
    }

    /// <summary>Handles the window's close button.</summary>
    [Bound]
    public void CloseWindow()
        => GameUIController.instance.AnswerTap(this, () => StackManager.instance.Close(Object));

    private void RemoveScreen()
    {
        if (ResetOnDespawn && Object.Rect is { } rectangle)
            rectangle.AnchoredPosition = Vector2.Zero;
        if (RemoveOnDespawn && Get<PrespawedScreen>() is null)
            Object.Destroy();
        else
            Object.Active = false;
    }
}
