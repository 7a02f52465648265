using Tundrelle.Engine.Pictures;

namespace Tundrelle.Game.Profile;

/// <summary>The player's account on the social network, as the login left it. Records, purchases and names depend on it.</summary>
public static class SocialAccount
{
    /// <summary>The value of <see cref="MeId"/> while the player is not logged in.</summary>
    public const string NoId = "11111111";

    private sealed class Shared
    {
        public string MeId = NoId;
        public string MeName = "";
        public bool IsUserLoggedIn;
        public bool HasNetwork;
        public Picture? MePicture;
        public Action? Changed;
    }

    /// <summary>The login state, the name or the picture has changed.</summary>
    public static event Action Changed
    {
        add => State.Changed += value;
        remove => State.Changed -= value;
    }

    /// <summary>The game runs with a social network.</summary>
    public static bool HasNetwork { get => State.HasNetwork; set => State.HasNetwork = value; }

    /// <summary>The player's picture on the network; null until it is downloaded, and after a logout.</summary>
    public static Picture? MePicture { get => State.MePicture; set => State.MePicture = value; }

    public static string MeId { get => State.MeId; set => State.MeId = value; }

    public static string MeName { get => State.MeName; set => State.MeName = value; }

    public static bool isUserLoggedIn { get => State.IsUserLoggedIn; set => State.IsUserLoggedIn = value; }

    private static Shared State => World.Current.Shared<Shared>();

    public static void AnnounceChange() => State.Changed?.Invoke();
}
