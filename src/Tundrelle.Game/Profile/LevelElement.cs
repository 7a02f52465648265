using System.Globalization;
using System.Xml.Linq;
using Tundrelle.Game.Profile.Records;

namespace Tundrelle.Game.Profile;

/// <summary>The form of a level's record in the player's documents: an element with one attribute for each field.</summary>
internal static class LevelElement
{
    public const string Name = "level";

    private const string NotWritten = "";
    private const string UnusedPower = "0_0";

    /// <summary>In the order in which new elements have them.</summary>
    private static readonly Field[] s_fields =
    [
        new("LevelNo", level => level.LevelNo, (level, value) => level.LevelNo = value) { IsFixed = true },
        new("Unique_Id", level => level.Unique_Id, (level, value) => level.Unique_Id = value, null),
        new("FB_Id", level => level.FB_Id, (level, value) => level.FB_Id = value, null),
        new("LevelScore", level => level.LevelScore, (level, value) => level.LevelScore = value),
        new("LevelRetry", level => level.LevelRetry, (level, value) => level.LevelRetry = value),
        new("LevelStar", level => level.LevelStar, (level, value) => level.LevelStar = value),
        new("LevelType", level => level.LevelType, (level, value) => level.LevelType = value, "NA"),
        new("RemainingMoves", level => level.RemainingMoves, (level, value) => level.RemainingMoves = value),
        new("Status", level => level.status, (level, value) => level.status = value) { IsFixed = true },
        new("CompTime", level => level.CompTime, (level, value) => level.CompTime = value, NotWritten),
        new("StartTime", level => level.StartTime, (level, value) => level.StartTime = value, NotWritten),
        new("LikeStatus", level => level.LikeStatus, (level, value) => level.LikeStatus = value),
        new("RemainingObjectives", level => level.RemainingObjectives, (level, value) => level.RemainingObjectives = value, NotWritten),
        new("StartSession", level => level.StartSession, (level, value) => level.StartSession = value),
        new("EndSession", level => level.EndSession, (level, value) => level.EndSession = value),
        new("Theme", level => level.Theme, (level, value) => level.Theme = value, NotWritten) { IsForThemes = true },
        new("MultipalRescue", level => level.MultipalRescue, (level, value) => level.MultipalRescue = value),
        new("TotalCoinsSpend", level => level.TotalCoinsSpend, (level, value) => level.TotalCoinsSpend = value),
        new("TotalSuccessRescue", level => level.TotalSuccessRescue, (level, value) => level.TotalSuccessRescue = value),
        new("TotalUsedBoostPower", level => level.TotalUsedBoostPower, (level, value) => level.TotalUsedBoostPower = value),
        new("TotalUsedInGamePower", level => level.TotalUsedInGamePower, (level, value) => level.TotalUsedInGamePower = value),
        new("MaxRescueCount", level => level.MaxRescueCount, (level, value) => level.MaxRescueCount = value),
        new("CoinBalance", level => level.CoinBalance, (level, value) => level.CoinBalance = value),
        new("RocketPop", level => level.RocketPop, (level, value) => level.RocketPop = value, UnusedPower),
        new("ScoopPower", level => level.ScoopPower, (level, value) => level.ScoopPower = value, UnusedPower),
        new("SugarSurge", level => level.SugarSurge, (level, value) => level.SugarSurge = value, UnusedPower),
        new("FreezeBlast", level => level.FreezeBlast, (level, value) => level.FreezeBlast = value, UnusedPower),
        new("GlacierMaker", level => level.GlacierMaker, (level, value) => level.GlacierMaker = value, UnusedPower),
        new("RainbowPower", level => level.RainbowPower, (level, value) => level.RainbowPower = value, UnusedPower),
        new("PowerPopsicle", level => level.PowerPopsicle, (level, value) => level.PowerPopsicle = value, UnusedPower),
        new("StripedSlushy", level => level.StripedSlushy, (level, value) => level.StripedSlushy = value, UnusedPower),
        new("LifeCoinSpent", level => level.LifeCoinSpent, (level, value) => level.LifeCoinSpent = value),
        new("FreeCoins", level => level.FreeCoins, (level, value) => level.FreeCoins = value),
        new("FreePowers", level => level.FreePowers, (level, value) => level.FreePowers = value),
        new("FreeRescue", level => level.FreeRescue, (level, value) => level.FreeRescue = value),
        new("TotalAdSeen", level => level.TotalAdSeen, (level, value) => level.TotalAdSeen = value),
        new("TrophyEnabled", level => level.TrophyEnabled, (level, value) => level.TrophyEnabled = value),
        new("TrophyStatus", level => level.TrophyStatus, (level, value) => level.TrophyStatus = value),
    ];

    /// <summary>The record in an element; none when the element names no level.</summary>
    /// <param name="uniqueId">For elements that do not say whose they are, as <paramref name="socialId"/>.</param>
    public static LevelData? Read(XElement element, string uniqueId, string socialId)
    {
        if (NumberOf(element) <= 0)
            return null;
        var level = new LevelData { Unique_Id = uniqueId, FB_Id = socialId };
        foreach (var field in s_fields)
            field.Read(element, level);
        return level;
    }

    public static XElement New(LevelData level, bool isThemed)
    {
        var element = new XElement(Name);
        foreach (var field in s_fields)
        {
            if (!field.IsForThemes || isThemed)
                element.SetAttributeValue(field.Name, field.Write(level));
        }
        return element;
    }

    /// <summary>Brings an element up to date; the number and the unlocked state of a level never change.</summary>
    public static void Update(XElement element, LevelData level, bool isThemed)
    {
        foreach (var field in s_fields)
        {
            if (!field.IsFixed && (!field.IsForThemes || isThemed))
                element.SetAttributeValue(field.Name, field.Write(level));
        }
    }

    /// <summary>The number of the element's level; 0 when it has none.</summary>
    public static int NumberOf(XElement element) => IntegerOf(element, "LevelNo");

    /// <summary>0 when the attribute is missing or no number.</summary>
    public static int IntegerOf(XElement element, string name)
        => int.TryParse(element.Attribute(name)?.Value, CultureInfo.InvariantCulture, out int number) ? number : 0;

    private sealed class Field
    {
        public Field(string name, Func<LevelData, int> get, Action<LevelData, int> set)
        {
            Name = name;
            Write = level => get(level).ToString(CultureInfo.InvariantCulture);
            Read = (element, level) => set(level, IntegerOf(element, name));
        }

        /// <param name="absent">The text of a missing attribute; none leaves the field as it is.</param>
        public Field(string name, Func<LevelData, string?> get, Action<LevelData, string?> set, string? absent)
        {
            Name = name;
            Write = level => get(level) ?? "";
            Read = (element, level) => set(level, element.Attribute(name)?.Value ?? absent ?? get(level));
        }

        public string Name { get; }
        public Func<LevelData, string> Write { get; }
        public Action<XElement, LevelData> Read { get; }

        /// <summary>Written once, when the element is made.</summary>
        public bool IsFixed { get; init; }

        /// <summary>Only elements of themes and level tournaments have it.</summary>
        public bool IsForThemes { get; init; }
    }
}
