using System.Globalization;
using Tundrelle.Engine;
using Tundrelle.Game;

namespace Tundrelle.Play.Soak.Players;

/// <summary>How one random player begins: how far they are, what they own, on which day and with which settings.</summary>
internal sealed record PlayerStart(
    int Level, int Coins, DateTime Day, bool IsDemo, bool IsCreator, bool HasFriends, bool IsSeen, bool FollowsLessons, string Settings)
{
    /// <summary>The first day that has a calendar of events.</summary>
    private static readonly DateTime s_firstDay = new(2026, 1, 1, 8, 0, 0, DateTimeKind.Utc);

    private const int DaysWithEvents = 330;

    private static readonly int[] s_levels = [1, 1, 5, 12, 19, 31, 39, 99, 700, 3000];

    private static readonly string[] s_settings =
    [
        "{}", "{}",
        """{"WebHost":"games.example.org","RateUsURL_google":"https://store.example.org/tundrelle","FaqURL":"https://example.org/faq"}""",
        """{"ThemeAvailble":true,"CurrentTheme":"Christmas","HouseAds":{"LinkPrefix":"https://store.example.org/"},"introLevelNo":1}""",
    ];

    public static PlayerStart Draw(Chance chance) => new(
        Level: chance.Pick(s_levels) + chance.Range(0, 3),
        Coins: chance.Pick([0, 0, 60, 1000]),
        Day: s_firstDay.AddHours(chance.Range(0, DaysWithEvents * 24)),
        IsDemo: chance.Coin(),
        IsCreator: chance.Range(0, 12) == 0,
        HasFriends: chance.Range(0, 3) == 0,
        IsSeen: chance.Range(0, 4) == 0,
        FollowsLessons: chance.Range(0, 3) > 0,
        Settings: chance.Pick(s_settings));

    public StartOptions Options => new(Unlock: Level, Demo: IsDemo) { Creator = IsCreator };

    public override string ToString()
    {
        string kind = (IsDemo ? ", demo" : "") + (IsCreator ? ", creator" : "") + (HasFriends ? ", friends" : "") + (IsSeen ? ", seen" : "");
        return string.Create(CultureInfo.InvariantCulture, $"level {Level}, {Coins} coins, {Day:u}{kind}, {Settings}");
    }
}
