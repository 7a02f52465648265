using Tundrelle.Game.Board;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Map.Panels;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Events.Themes;

/// <summary>Adds the seasonal theme's episode, its map button, its gift and its music to the game.</summary>
internal static class ThemesFeature
{
    private const string ExitHighlighted = "eventExitHighlighted";

    private static string? Music => (NowPlaying.IsThemeEpisode, SeasonalTheme.PictureSet) switch
    {
        (true, "halloween") => "HalloweenBgSound",
        (true, "valentine") => "ValentineBgSound",
        (true, _) => "christmasThemeBGSound",
        _ => SeasonalTheme.Is(SeasonalTheme.Christmas) ? "christmasThemeBGSound" : null,
    };

    public static void AddTo(World world)
    {
        var (map, level) = (world.Shared<MapEvents>(), world.Shared<LevelEvents>());
        map.SpecialEpisodes.Add(new ThemeEpisode());
        map.SideButtons.Add(new(MapSide.Right, "Event-Container", "Parts/Themes/EventButton", static () => UserProfile.IsThemeInSeason));
        map.PopupSources.Add(ThemeGift.QueueDue);
        map.Shown += ThemeGift.SetLevelGiftboxesTheme;
        map.Shown += () =>
        {
            ChooseMusic();
            GameUIController.instance.ChangeThemeBGSound(GameUIController.instance.MapMusic);
        };
        map.Hidden += ChooseMusic;
        DataBaseManager.instance.OnUserChanged += isAnotherUser =>
        {
            // Each person claims the theme's prizes for their own progress.
            PersonalValues.Exchange(
                world.Preferences, isAnotherUser ? DataBaseManager.instance.FormerPlayerId : null, UserProfile.uniqueId,
                ThemeGift.ClaimKey, ThemeEpisode.CelebratedKey, ThemeEpisode.ClaimKey);
            RefreshMap(isAnotherUser);
        };
        level.Started += static _ => SeasonalTheme.NextGoodies();

        bool isBackFromWin = false;
        level.Won += _ =>
        {
            isBackFromWin = NowPlaying.IsThemeEpisode;
            if (isBackFromWin)
                world.Preferences.SetInt(ThemeEventButton.Visited, 1);
        };
        map.Shown += () =>
        {
            if (isBackFromWin && !EpisodeScreenManager.EpisodeData._callBoostScreen)
                PointAtExitOnce(world);
            isBackFromWin = false;
        };
    }

    /// <summary>The episode's open map shows the former player's levels. Another person may not have unlocked it yet, and begins on the regular map.</summary>
    private static void RefreshMap(bool isAnotherUser)
    {
        if (!NowPlaying.IsThemeEpisode || EpisodeScreenManager.Running is not { } map)
            return;
        if (isAnotherUser)
            map.LeaveSpecialEpisode();
        else
            map.RestartEntry();
    }

    private static void ChooseMusic()
    {
        if (UserProfile.ThemeAvailble)
            GameUIController.instance.SeasonMusic = Music;
    }

    /// <summary>A player who does not go on to the next level learns the way back to the regular map.</summary>
    private static void PointAtExitOnce(World world)
    {
        if (world.Preferences.Has(ExitHighlighted))
            return;
        world.Preferences.SetInt(ExitHighlighted, 1);
        EpisodeScreenManager.instance?.exitArrow.Active = true;
    }
}
