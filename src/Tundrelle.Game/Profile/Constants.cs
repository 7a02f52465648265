namespace Tundrelle.Game.Profile;

/// <summary>Fixed values that many parts of the game share.</summary>
public static class Constants
{
    /// <summary>After how many failures a level is played in its special variant, by ranges of levels.</summary>
    public const string defaultSplLevelRetries = "1-200=1;201-600=2;601-1200=3;1201-2000=4;2001-2800=5;2801-3600=6;3601-5000=7";
}
