using System.Globalization;

namespace Tundrelle.Game.Profile.Records;

/// <summary>One of the eight powers that a level record tracks as "held_used", such as "5_2".</summary>
internal sealed record LevelPowers(UpdatedLevelDataField Field, int Id, Func<LevelData, string?> Get, Action<LevelData, string> Set)
{
    public static readonly LevelPowers[] All =
    [
        new(UpdatedLevelDataField.SugarSurge, PowerId.PlusOne, level => level.SugarSurge, (level, text) => level.SugarSurge = text),
        new(UpdatedLevelDataField.ScoopPower, PowerId.Hammer, level => level.ScoopPower, (level, text) => level.ScoopPower = text),
        new(UpdatedLevelDataField.GlacierMaker, PowerId.FillTray, level => level.GlacierMaker, (level, text) => level.GlacierMaker = text),
        new(UpdatedLevelDataField.PowerPopsicle, PowerId.Bomb, level => level.PowerPopsicle, (level, text) => level.PowerPopsicle = text),
        new(UpdatedLevelDataField.RainbowPower, PowerId.Rainbow, level => level.RainbowPower, (level, text) => level.RainbowPower = text),
        new(UpdatedLevelDataField.FreezeBlast, PowerId.FreezeBlast, level => level.FreezeBlast, (level, text) => level.FreezeBlast = text),
        new(UpdatedLevelDataField.RocketPop, PowerId.RocketBooster, level => level.RocketPop, (level, text) => level.RocketPop = text),
        new(UpdatedLevelDataField.StripedSlushy, PowerId.BombStripe, level => level.StripedSlushy, (level, text) => level.StripedSlushy = text),
    ];

    public static LevelPowers? Of(UpdatedLevelDataField field) => Array.Find(All, power => power.Field == field);

    public void CountUse(LevelData level, int held, int used)
    {
        int usedBefore = Get(level)?.Split('_') is [_, var text, ..] && int.TryParse(text, CultureInfo.InvariantCulture, out int count) ? count : 0;
        Set(level, $"{held}_{usedBefore + used}");
        if (PowerId.IsBooster(Id))
            level.TotalUsedBoostPower += used;
        else
            level.TotalUsedInGamePower += used;
    }
}
