using System.Collections.Frozen;
using Tundrelle.Game.Profile.Documents;

namespace Tundrelle.Game.Profile.Records;

/// <summary>Converts between a level record and its element in the level documents, which has one attribute for each field.</summary>
internal static class LevelElement
{
    public const string Name = "level";

    /// <summary>In the attribute order of new elements.</summary>
    private static readonly Field[] s_fields =
    [
        new("LevelNo", level => level.LevelNo, (level, value) => level.LevelNo = value) { IsFixed = true },
        new("Unique_Id", level => level.Unique_Id, (level, value) => level.Unique_Id = value),
        new("FB_Id", level => level.FB_Id, (level, value) => level.FB_Id = value),
        new("LevelScore", level => level.LevelScore, (level, value) => level.LevelScore = value),
        new("LevelRetry", level => level.LevelRetry, (level, value) => level.LevelRetry = value),
        new("LevelStar", level => level.LevelStar, (level, value) => level.LevelStar = value),
        new("LevelType", level => level.LevelType, (level, value) => level.LevelType = value),
        new("RemainingMoves", level => level.RemainingMoves, (level, value) => level.RemainingMoves = value),
        new("Status", level => level.status, (level, value) => level.status = value) { IsFixed = true },
        new("CompTime", level => level.CompTime, (level, value) => level.CompTime = value),
        new("StartTime", level => level.StartTime, (level, value) => level.StartTime = value),
        new("LikeStatus", level => level.LikeStatus, (level, value) => level.LikeStatus = value),
        new("RemainingObjectives", level => level.RemainingObjectives, (level, value) => level.RemainingObjectives = value),
        new("StartSession", level => level.StartSession, (level, value) => level.StartSession = value),
        new("EndSession", level => level.EndSession, (level, value) => level.EndSession = value),
        new("Theme", level => level.Theme, (level, value) => level.Theme = value) { IsForThemes = true },
        new("MultipalRescue", level => level.MultipalRescue, (level, value) => level.MultipalRescue = value),
        new("TotalCoinsSpend", level => level.TotalCoinsSpend, (level, value) => level.TotalCoinsSpend = value),
        new("TotalSuccessRescue", level => level.TotalSuccessRescue, (level, value) => level.TotalSuccessRescue = value),
        new("TotalUsedBoostPower", level => level.TotalUsedBoostPower, (level, value) => level.TotalUsedBoostPower = value),
        new("TotalUsedInGamePower", level => level.TotalUsedInGamePower, (level, value) => level.TotalUsedInGamePower = value),
        new("MaxRescueCount", level => level.MaxRescueCount, (level, value) => level.MaxRescueCount = value),
        new("CoinBalance", level => level.CoinBalance, (level, value) => level.CoinBalance = value),
        new("RocketPop", level => level.RocketPop, (level, value) => level.RocketPop = value),
        new("ScoopPower", level => level.ScoopPower, (level, value) => level.ScoopPower = value),
        new("SugarSurge", level => level.SugarSurge, (level, value) => level.SugarSurge = value),
        new("FreezeBlast", level => level.FreezeBlast, (level, value) => level.FreezeBlast = value),
        new("GlacierMaker", level => level.GlacierMaker, (level, value) => level.GlacierMaker = value),
        new("RainbowPower", level => level.RainbowPower, (level, value) => level.RainbowPower = value),
        new("PowerPopsicle", level => level.PowerPopsicle, (level, value) => level.PowerPopsicle = value),
        new("StripedSlushy", level => level.StripedSlushy, (level, value) => level.StripedSlushy = value),
        new("LifeCoinSpent", level => level.LifeCoinSpent, (level, value) => level.LifeCoinSpent = value),
        new("FreeCoins", level => level.FreeCoins, (level, value) => level.FreeCoins = value),
        new("FreePowers", level => level.FreePowers, (level, value) => level.FreePowers = value),
        new("FreeRescue", level => level.FreeRescue, (level, value) => level.FreeRescue = value),
        new("TotalAdSeen", level => level.TotalAdSeen, (level, value) => level.TotalAdSeen = value),
        new("TrophyEnabled", level => level.TrophyEnabled, (level, value) => level.TrophyEnabled = value),
        new("TrophyStatus", level => level.TrophyStatus, (level, value) => level.TrophyStatus = value),
    ];

    private static readonly FrozenDictionary<string, Field> s_fieldsByName = s_fields.ToFrozenDictionary(static field => field.Name);

    /// <param name="absent">Supplies the fields whose attributes are missing.</param>
    public static LevelData Read(DocumentEntry element, LevelData absent)
    {
        var level = absent with { };
        foreach (var (name, value) in element.Attributes)
            s_fieldsByName.GetValueOrDefault(name)?.Read(level, value);
        return level;
    }

    public static DocumentEntry New(LevelData level, bool isThemed)
        => new(Name, [.. Fields(isThemed).Select(field => (field.Name, field.Write(level)))]);

    /// <summary>The element with the record's values. Its level number and status never change.</summary>
    public static DocumentEntry Updated(DocumentEntry element, LevelData level, bool isThemed)
        => Fields(isThemed).Where(static field => !field.IsFixed).Aggregate(element, (entry, field) => entry.With(field.Name, field.Write(level)));

    /// <summary>0 when the element has no level number.</summary>
    public static int NumberOf(DocumentEntry element) => element.Number("LevelNo");

    private static IEnumerable<Field> Fields(bool isThemed) => s_fields.Where(field => isThemed || !field.IsForThemes);

    private sealed record Field(string Name, Func<LevelData, string?> Get, Action<LevelData, string> Read)
    {
        public Field(string name, Func<LevelData, int> get, Action<LevelData, int> set)
            : this(name, level => DocumentEntry.Text(get(level)), (level, text) => set(level, DocumentEntry.ToNumber(text))) { }

        /// <summary>Written only when the element is created.</summary>
        public bool IsFixed { get; init; }

        /// <summary>Written only in the theme level document.</summary>
        public bool IsForThemes { get; init; }

        public string Write(LevelData level) => Get(level) ?? "";
    }
}
