using System.Globalization;
using Tundrelle.Engine.Routines;

namespace Tundrelle.Engine;

/// <summary>
/// The time until an end, always worked out from <see cref="World.UtcNow"/>. A world stands still without focus, so a timer
/// that subtracts seconds would fall behind. The default value is over.
/// </summary>
/// <param name="End">In universal time.</param>
public readonly record struct Countdown(DateTime End)
{
    /// <summary>Never negative.</summary>
    public TimeSpan Left => End - World.Current.UtcNow is { Ticks: > 0 } left ? left : TimeSpan.Zero;

    /// <summary><see cref="Left"/> rounded up to whole seconds, so that a display shows zero only at the end.</summary>
    public TimeSpan Shown => TimeSpan.FromSeconds((Left.Ticks + TimeSpan.TicksPerSecond - 1) / TimeSpan.TicksPerSecond);

    public bool IsOver => Left == TimeSpan.Zero;

    /// <summary>A countdown that begins now.</summary>
    public static Countdown In(TimeSpan length) => new(World.Current.UtcNow + length);

    /// <summary>The countdown stored in a preference; one that is over when the preference is missing or holds no date.</summary>
    public static Countdown Load(string preference)
        => DateTime.TryParse(World.Current.Preferences.GetString(preference), CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var end) ? new(end) : default;

    public void Save(string preference)
        => World.Current.Preferences.SetString(preference, DateTime.SpecifyKind(End, DateTimeKind.Utc).ToString("O", CultureInfo.InvariantCulture));

    /// <summary>A routine that reports <see cref="Shown"/> at once and whenever it changes, and ends after reporting zero.</summary>
    public IEnumerator<Wait> Run(Action<TimeSpan> show)
    {
        var countdown = this;
        while (true)
        {
            var shown = Shown;
            show(shown);
            if (shown == TimeSpan.Zero)
                yield break;
            yield return Wait.Until(() => countdown.Shown != shown);
        }
    }
}
