using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Ui.Transitions;

/// <summary>
/// Lets a window open and close with the movements that its template calls "0" and "1", and removes it when it has closed.
/// </summary>
public sealed class WindowTransition : Component
{
    public bool doAnimateOnSpawn { get; set; } = true;

    public bool doAnimateOnDespawn { get; set; } = true;

    /// <summary>A window that lives in the scene is only hidden.</summary>
    public bool RemoveOnDespawn { get; set; } = true;

    /// <summary>Puts the window back to the middle before it goes.</summary>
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

    /// <summary>For the window's close button: closes what is on top, which is this window.</summary>
    [Bound]
    public void CloseWindow()
        => GameUIController.instance.AnswerTap(this, static () => StackManager.instance.OnBackButtonPressed(true));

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
