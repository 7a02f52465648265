using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Ui.Transitions;

/// <summary>A loading screen. It blocks all input while it is enabled.</summary>
public abstract class LoadingCover : Component
{
    public const float FadeOutSeconds = 0.25f;

    private const float FadeInSeconds = 0.15f;
    private const float StaysSeconds = 0.5f;

    /// <summary>Nothing shines through it.</summary>
    public bool IsWhole => IsRunning && Group.Alpha == 1;

    private OpacityGroup Group => Object.GetOrAdd<OpacityGroup>();

    /// <summary>Shows the screen, at once or with a fade.</summary>
    public void FadeInLoadScreen(bool Dofadeanimation)
    {
        Stop(nameof(FadeOut));
        Object.StopTweens();
        Group.Alpha = Dofadeanimation ? 0 : 1;
        if (Dofadeanimation)
            Object.FadeTo(1, FadeInSeconds).Ease(Ease.Linear);
    }

    public void FadeOutLoadScreen()
    {
        if (IsRunning)
            Start(nameof(FadeOut), FadeOut());
    }

    protected override void OnEnable() => InputController.SetLoading(this, true);

    protected override void OnDisable() => InputController.SetLoading(this, false);

    private IEnumerator<Wait> FadeOut()
    {
        Object.StopTweens();
        Object.FadeTo(0, FadeOutSeconds).Ease(Ease.Linear);
        yield return Wait.Seconds(StaysSeconds);
        Object.Active = false;
    }
}
