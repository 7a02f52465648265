using System.Globalization;
using Tundrelle.Game.Profile.Records;

namespace Tundrelle.Game.Profile;

/// <summary>One of the eight powers of which a level's record says how many the player held, "_", and how many the level took.</summary>
internal sealed record LevelPowers(
    UpdatedLevelDataField Field, int Id, bool IsBooster, Func<LevelData, string?> Get, Action<LevelData, string> Set)
{
    public static readonly LevelPowers[] All =
    [
        new(UpdatedLevelDataField.SugarSurge, 1, false, level => level.SugarSurge, (level, text) => level.SugarSurge = text),
        new(UpdatedLevelDataField.ScoopPower, 2, false, level => level.ScoopPower, (level, text) => level.ScoopPower = text),
        new(UpdatedLevelDataField.GlacierMaker, 4, false, level => level.GlacierMaker, (level, text) => level.GlacierMaker = text),
        new(UpdatedLevelDataField.PowerPopsicle, 6, false, level => level.PowerPopsicle, (level, text) => level.PowerPopsicle = text),
        new(UpdatedLevelDataField.RainbowPower, 7, true, level => level.RainbowPower, (level, text) => level.RainbowPower = text),
        new(UpdatedLevelDataField.FreezeBlast, 8, true, level => level.FreezeBlast, (level, text) => level.FreezeBlast = text),
        new(UpdatedLevelDataField.RocketPop, 9, true, level => level.RocketPop, (level, text) => level.RocketPop = text),
        new(UpdatedLevelDataField.StripedSlushy, 10, true, level => level.StripedSlushy, (level, text) => level.StripedSlushy = text),
    ];

    public static LevelPowers? Of(UpdatedLevelDataField field) => Array.Find(All, power => power.Field == field);

    public void CountUse(LevelData level, int held, int used)
    {
        int usedBefore = Get(level)?.Split('_') is [_, var text, ..] && int.TryParse(text, CultureInfo.InvariantCulture, out int count) ? count : 0;
        Set(level, $"{held}_{usedBefore + used}");
        if (IsBooster)
            level.TotalUsedBoostPower += used;
        else
            level.TotalUsedInGamePower += used;
    }
}
