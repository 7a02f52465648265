using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Screens.Lives;

/// <summary>Replaces the count of lives with a countdown while infinite lives run.</summary>
public sealed class infinteLifeTimer : Component
{
    private const float PollSeconds = 0.2f;

    public Label? InfinteLifeTime { get; set; }

    /// <summary>Holds the icon and the countdown of infinite lives.</summary>
    public SceneObject? Timerbar { get; set; }

    /// <summary>Holds the count, the refill time and the plus badge.</summary>
    public SceneObject? LivesBgPanel { get; set; }

    /// <summary>Shows a new or extended period at once.</summary>
    public void OnInfiteTimeStart()
    {
        Stop(nameof(StartTimer));
        Start(nameof(StartTimer), StartTimer());
    }

    protected override void OnEnable()
    {
        UserProfile.OnInfiniteLivesGranted += OnInfiteTimeStart;
        OnInfiteTimeStart();
    }

    protected override void OnDisable() => UserProfile.OnInfiniteLivesGranted -= OnInfiteTimeStart;

    private IEnumerator<Wait> StartTimer()
    {
        while ((int)LifeController.instance.CheckForInfiniteEnergyTimer() is > 0 and var left)
        {
            Show(isInfinite: true);
            InfinteLifeTime?.Text = ClockText.Of(TimeSpan.FromSeconds(left));
            yield return Wait.RealSeconds(PollSeconds);
        }
        Show(isInfinite: false);
    }

    private void Show(bool isInfinite)
    {
        Timerbar?.Active = isInfinite;
        LivesBgPanel?.Active = !isInfinite;
    }
}
