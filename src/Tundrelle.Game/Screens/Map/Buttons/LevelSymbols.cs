using Tundrelle.Game.Cloud.Downloads;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Tables;

namespace Tundrelle.Game.Screens.Map.Buttons;

/// <summary>The symbol of each level. An episode's rows are read from the tables once.</summary>
public sealed class LevelSymbols
{
    private readonly Dictionary<int, List<LevelSymbolsInfo>> _byEpisode = [];

    /// <summary>Null for a level without a main element, whose button carries no medal.</summary>
    public static string? PictureOf(LevelSymbol symbol) => symbol switch
    {
        LevelSymbol.IceCake => "Game-Objectives/objRinggg",
        LevelSymbol.Boss => "map/boss_mole",
        LevelSymbol.IceCube => "Game-Objectives/objFlower",
        LevelSymbol.CookieKid => "Game-Objectives/spObj",
        LevelSymbol.IceBag => "Game-Objectives/special-object",
        LevelSymbol.Popsicle => "Game-Objectives/objParachute",
        LevelSymbol.Yogurt => "Game-Objectives/objYogurt",
        LevelSymbol.Yeti => "map/boss_yeti",
        LevelSymbol.Candybag => "Game-Objectives/Candy_1_bag3",
        LevelSymbol.Float => "Game-Objectives/objButterflyObj",
        LevelSymbol.SmallYeti => "Game-Objectives/yati-objective-image",
        LevelSymbol.MovingObject => "Game-Objectives/objRobot",
        LevelSymbol.Pretzel => "Game-Objectives/pretzelJar",
        LevelSymbol.SpreadJam => "Game-Objectives/spread-object",
        LevelSymbol.OpenCloseYeti => "Game-Objectives/objOpenClose",
        LevelSymbol.CherryMine => "Game-Objectives/Cherry",
        LevelSymbol.OpenCloseEveryMove => "Game-Objectives/fridge-Ice-cream_1",
        LevelSymbol.BigBomb => "Game-Objectives/bigBombObj",
        LevelSymbol.PowerBreak => "Game-Objectives/objPowerBlast",
        LevelSymbol.Ingredient => "Game-Objectives/objFish",
        _ => null,
    };

    public LevelSymbol Of(int level)
    {
        int episode = (level - 1) / UserProfile.EpisodeTotalLevels + 1;
        if (!_byEpisode.TryGetValue(episode, out var rows))
            _byEpisode[episode] = rows = Read(episode);
        return rows.Find(row => row.level == level)?.levelSymbol ?? LevelSymbol.Count;
    }

    private static List<LevelSymbolsInfo> Read(int episode)
        => UpdateManager.instance.FindEpisode(episode) is { } downloaded
            ? [.. from rule in downloaded.Tables.levelsymbols from level in rule.LevelNos select new LevelSymbolsInfo(level, rule.levelSymbol, false)]
            : LevelSymbolGetter.GetLevelSymbolsForEpisode(episode, isFromScrollManager: true);
}
