namespace Tundrelle.Game.Profile;

/// <summary>The player's account in the social network, as the login left it. Records, purchases and names depend on it.</summary>
public static class SocialAccount
{
    /// <summary>The value of <see cref="MeId"/> while the player is not logged in.</summary>
    public const string NoId = "11111111";

    private sealed class Shared
    {
        public string MeId = NoId;
        public string MeName = "";
        public bool IsUserLoggedIn;
    }

    public static string MeId { get => State.MeId; set => State.MeId = value; }

    public static string MeName { get => State.MeName; set => State.MeName = value; }

    public static bool isUserLoggedIn { get => State.IsUserLoggedIn; set => State.IsUserLoggedIn = value; }

    private static Shared State => World.Current.Shared<Shared>();
}
