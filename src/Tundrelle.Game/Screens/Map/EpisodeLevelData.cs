namespace Tundrelle.Game.Screens.Map;

/// <summary>What the next entry of the map has to show. The result screens write it while the map is hidden.</summary>
public sealed class EpisodeLevelData
{
    /// <summary>A level was won for the first time: its stars appear and the frame walks to the next.</summary>
    public bool _unlockLevel { get; set; }

    /// <summary>That level was the last of its episode, which is celebrated before the frame walks.</summary>
    public bool _unlockEpisode { get; set; }

    /// <summary>The booster screen of the current level opens after the other popups.</summary>
    public bool _callBoostScreen { get; set; }

    /// <summary>The level of an event path whose loss has set the player back to level 1; 0 for none. The next entry shows the way back.</summary>
    public int ResetEventProgress { get; set; }

    /// <summary>The player has just failed level 1. Nothing reads it.</summary>
    public bool _isFromlevelFailed { get; set; }
}
