namespace Tundrelle.Game.Profile.Tables;

/// <summary>Tells the map which markers its level buttons show.</summary>
public static class LevelSymbolGetter
{
    /// <summary>One row for each level of the episode and rule that names it, sorted by level. Empty for an unknown episode.</summary>
    /// <param name="isFromScrollManager">Use the shipped table even while the map is on a downloaded episode.</param>
    public static List<LevelSymbolsInfo> GetLevelSymbolsForEpisode(int episodeNo, bool isFromScrollManager)
    {
        var content = World.Current.Content;
        bool isTheme = NowPlaying.IsThemeEpisode;
        var rules = isTheme ? LevelTables.ThemeLevelSymbols(content)
            : !isFromScrollManager && LevelTables.OfRuntimeEpisode(episodeNo) is { } downloaded ? downloaded.levelsymbols
            : LevelTables.LevelSymbols(content);
        int setSize = UserProfile.TotalThemeLevles;
        var episode = NowPlaying.IsRegular
            ? UserProfile.instance?.GetEpisode(episodeNo)
            : new EpisodeLevels(episodeNo, setSize, setSize * episodeNo);
        return
        [
            .. from rule in rules
               from level in rule.LevelNos.Where(level => episode?.Contains(level) == true)
               orderby level
               select new LevelSymbolsInfo(level, rule.levelSymbol, !isTheme && rule.hardLevel.Contains(level)),
        ];
    }
}
