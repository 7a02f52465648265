namespace Tundrelle.Game.Profile;

/// <summary>The ids under which the profile counts powers (used during a level) and boosters (placed at its start).</summary>
public static class PowerId
{
    public const int PlusOne = 1;
    public const int Hammer = 2;
    public const int Swap = 3;
    public const int FillTray = 4;
    public const int Rocket = 5;
    public const int Bomb = 6;
    public const int Rainbow = 7;
    public const int FreezeBlast = 8;
    public const int RocketBooster = 9;
    public const int BombStripe = 10;
    public const int CookieBreaker = 11;

    private static readonly string[] s_descriptions =
    [
        "Plus One Power", "Hammer Power", "Swap Power", "Fill Tray Power", "Rocket Power", "Bomb Power",
        "Rainbow", "Bomb-Plus", "Rocket", "Bomb-Stripe", "Cookie Cutie Power",
    ];

    public static bool IsBooster(int id) => id is >= Rainbow and <= BombStripe;

    /// <summary>The preference that is 1 once the power is unlocked.</summary>
    public static string StatusKey(int id) => $"Power_{id}_Status";

    /// <summary>The Desc attribute of the power in the user data document.</summary>
    internal static string Description(int id) => s_descriptions[id - 1];
}
