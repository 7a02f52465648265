namespace Tundrelle.Game.Services;

/// <summary>Reads the name of a system locale. The program runs with invariant globalization, so the framework cannot.</summary>
public static class SystemLocale
{
    /// <summary>The region's code in capitals; null when the locale names none.</summary>
    /// <param name="locale">Such as "de-DE", "zh-Hant-TW", "sv_SE.UTF-8" or, for US English in Ireland on macOS, "en_US@rg=iezzzz".</param>
    public static string? RegionOf(string locale)
        => (locale.Split("@rg=") is [_, { Length: > 2 } chosen]
            ? chosen[..2]
            : locale.Split('.', '@')[0].Split('-', '_').Skip(1).FirstOrDefault(static part => part.Length == 2))?.ToUpperInvariant();
}
