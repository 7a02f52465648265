using Tundrelle.Game.Services.Settings;

namespace Tundrelle.Game.Ads.Network;

/// <summary>How an <see cref="AdSlot"/> treats its ad unit. Delays are seconds of game time.</summary>
/// <param name="UnitKey">The key of the unit id in the settings' object "AdMob".</param>
/// <param name="DefaultUnit">The unit id without that setting.</param>
public sealed record AdRules(AdKind Kind, string UnitKey, string DefaultUnit)
{
    public string Unit => KeyManager.Instance.GetPlugInKey("AdMob", UnitKey, DefaultUnit);

    /// <summary>Prefixes the two crash keys that name the loaded ad; null writes none.</summary>
    public string? CrashKey { get; init; }

    /// <summary>From a failed load to the next request; null for no retry. A network error is never retried.</summary>
    public float? RetryDelay { get; init; }

    /// <summary>After this many failed loads in a row the slot makes no more requests.</summary>
    public int MostFailures { get; init; } = int.MaxValue;

    /// <summary>An ad blocker ends the requests for this run.</summary>
    public bool StopsForAdBlocker { get; init; }

    /// <summary>How long a loaded ad may be shown, time in the background included; null for no limit.</summary>
    public Func<TimeSpan>? Lifetime { get; init; }

    /// <summary>From an expiry to the next request; null for none.</summary>
    public float? ReloadAfterExpiry { get; init; }

    /// <summary>From the close to the outcome; a reward that is reported meanwhile still counts.</summary>
    public float OutcomeDelay { get; init; }

    /// <summary>From the outcome to the next request; null for none.</summary>
    public float? ReloadAfterOutcome { get; init; }
}
