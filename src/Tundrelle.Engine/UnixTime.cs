namespace Tundrelle.Engine;

/// <summary>Times as seconds since 1970, which is how preferences and the cloud store many of them.</summary>
public static class UnixTime
{
    /// <summary>Whole seconds; a fraction is cut off.</summary>
    public static long ToUnixSeconds(this DateTime time) => (long)(time - DateTime.UnixEpoch).TotalSeconds;
}
