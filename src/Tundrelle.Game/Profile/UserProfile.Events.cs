namespace Tundrelle.Game.Profile;

public sealed partial class UserProfile
{
    private const float ReadyDelay = 0.5f;

    private sealed partial class Shared
    {
        public Action? Loaded;
        public Action? Ready;
    }

    /// <summary>Level records, coins and powers have been read. Raised once, in the profile's first frame.</summary>
    public static event Action Loaded
    {
        add => Static.Loaded += value;
        remove => Static.Loaded -= value;
    }

    /// <summary>The start-up is over, half a second after <see cref="Loaded"/>: tournaments and gift events set themselves up.</summary>
    public static event Action Ready
    {
        add => Static.Ready += value;
        remove => Static.Ready -= value;
    }

    private void AnnounceLoaded()
    {
        Later(ReadyDelay, static () => Static.Ready?.Invoke());
        Static.Loaded?.Invoke();
    }
}
