using System.Globalization;

namespace Tundrelle.Game.Shop.Offers;

/// <summary>Counts the running server offer down and tells its timer labels the time that is left.</summary>
public sealed class TimerController : Singleton<TimerController>
{
    private Countdown _offer;

    /// <summary>Raised each second with a text such as "23:59:07".</summary>
    public event Action<string>? OfferTimerUpdateEvent;

    /// <summary>The countdown has reached zero. Not raised for one that was stopped or replaced.</summary>
    public event Action? Ended;

    /// <summary>The time that is left now, for a label that appears between two ticks.</summary>
    public string Text => Format(_offer.Shown);

    /// <summary>Hours are not limited to a day.</summary>
    public static string Format(TimeSpan left) => string.Create(CultureInfo.InvariantCulture, $"{(int)left.TotalHours:00}:{left.Minutes:00}:{left.Seconds:00}");

    /// <summary>Replaces the running countdown.</summary>
    public void StartTimer(Countdown offer)
    {
        StopTimer();
        _offer = offer;
        Start(nameof(CalculateTimer), CalculateTimer(offer));
    }

    public void StopTimer() => Stop(nameof(CalculateTimer));

    private IEnumerator<Wait> CalculateTimer(Countdown offer)
    {
        yield return Wait.NextFrame;
        using var ticks = offer.Run(left => OfferTimerUpdateEvent?.Invoke(Format(left)));
        while (ticks.MoveNext())
            yield return ticks.Current;
        Ended?.Invoke();
    }
}
