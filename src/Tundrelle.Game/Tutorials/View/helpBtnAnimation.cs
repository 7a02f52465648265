using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Tutorials.View;

/// <summary>Makes a button pop in once, half a second after it is activated, with its template's tween "StartAnimation".</summary>
public sealed class helpBtnAnimation : Component
{
    private const float Delay = 0.5f;

    /// <summary>The first moments of the tween are not shown.</summary>
    private const float HiddenSeconds = 0.1f;

    /// <summary>The button is active but cannot yet be seen or pressed.</summary>
    public bool IsWaiting => IsRunning && !Group.IsInteractable;

    private OpacityGroup Group => Object.GetOrAdd<OpacityGroup>();

    protected override void OnEnable()
    {
        StopAll();
        (Group.Alpha, Group.IsInteractable) = (0, false);
        Start(PopIn());
    }

    private IEnumerator<Wait> PopIn()
    {
        yield return Wait.Seconds(Delay);
        Group.IsInteractable = true;
        Object.RestartTween("StartAnimation");
        yield return Wait.Seconds(HiddenSeconds);
        Group.Alpha = 1;
    }
}
