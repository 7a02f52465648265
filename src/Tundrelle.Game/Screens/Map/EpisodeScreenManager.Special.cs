using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map.Special;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Map;

// A theme episode or an event path takes the place of the regular map, with other bars around it.
public sealed partial class EpisodeScreenManager
{
    private SceneObject? _eventButtons;

    /// <summary>Describes the special map that <see cref="NowPlaying"/> asks for; null in regular play.</summary>
    public static SpecialEpisode? OpenEpisode => MapEvents.Current.SpecialEpisodes.Find(static episode => episode.IsOpen);

    /// <summary>The levels of a level tournament are being played.</summary>
    [Dormant("NowPlaying.IsTournament tells it")]
    public static bool isEventLevel => NowPlaying.IsTournament;

    /// <summary>The map of <see cref="OpenEpisode"/>, from the entry that shows it until the entry that follows leaving it.</summary>
    public SpecialMap? SpecialMap { get; private set; }

    public SceneObject leftPanel { get; set; } = null!;

    public SceneObject rightPanel { get; set; } = null!;

    /// <summary>The episode's title, the arrows and the list of the regular map.</summary>
    public SceneObject episodeBar { get; set; } = null!;

    /// <summary>The title and the exit button of a special map.</summary>
    public SceneObject specialBar { get; set; } = null!;

    public Label specialTitle { get; set; } = null!;

    /// <summary>Holds <see cref="SpecialEpisode.EventButtons"/>.</summary>
    public SceneObject EventButtons { get; set; } = null!;

    /// <summary>Points at the exit button; off whenever a special map is entered.</summary>
    public SceneObject exitArrow { get; set; } = null!;

    private static bool RollsBack => NowPlaying.IsTournament && EpisodeData.ResetEventProgress > 0;

    /// <summary>Enters the episode of the seasonal theme, if that has one.</summary>
    public void callThemeEpisode()
    {
        if (!UserProfile.IsThemeInSeason)
            return;
        NowPlaying.IsThemeEpisode = true;
        UserProfile.instance?.LoadSeasonalTheme();
        Resetdata();
        RestartEntry();
    }

    /// <summary>Returns to the regular map.</summary>
    public void LeaveSpecialEpisode()
    {
        OpenEpisode?.Leave();
        Resetdata();
        RestartEntry();
    }

    /// <summary>Writes the special map's title in the player's language.</summary>
    internal void ShowSpecialTitle() => specialTitle.Text = SpecialMap?.Episode.Title ?? "";

    /// <summary>Popups of other priorities are dropped; their features queue them again at the regular map's next entry.</summary>
    private static bool IsShownOnSpecialMap(PopupPriority priority) => priority
        is PopupPriority.RuntimeCondition or PopupPriority.GameUpdate or PopupPriority.DailyRewards or PopupPriority.LevelTournament or PopupPriority.Boost;

    /// <summary>Shows the map that belongs to the levels being played, unless it is showing.</summary>
    private void SwapEpisodes()
    {
        var episode = OpenEpisode;
        if (SpecialMap is { } shown && (shown.Episode != episode || shown.SetName != NowPlaying.SetName))
        {
            shown.Object.Destroy();
            _eventButtons?.Destroy();
            (SpecialMap, _eventButtons) = (null, null);
            if (episode is null)
                UserProfile.instance?.LoadSeasonalTheme();
        }
        scroll.Object.Active = episodeBar.Active = episode is null;
        specialBar.Active = episode is not null;
        if (episode is not null && SpecialMap is null)
            SpawnSpecialMap(episode);
        if (NowPlaying.IsTournament)
            DisableButtonsForTournament();
        else
            EnableButtonsForTournament();
    }

    private void SpawnSpecialMap(SpecialEpisode episode)
    {
        exitArrow.Active = Frame.staticAbove.Active = Frame.staticBelow.Active = false;
        var content = World.Spawn("Parts/Map/Special/SpecialMap", Object);
        content.MoveToBack();
        SpecialMap = content.Get<SpecialMap>()!;
        SpecialMap.Episode = episode;
        if (episode.EventButtons is not { } template)
            return;
        _eventButtons = EventButtons.SpawnPart(template);
    }

    private void EnableButtonsForTournament() => (leftPanel.Active, rightPanel.Active) = (true, SpecialMap is null);

    private void DisableButtonsForTournament() => leftPanel.Active = rightPanel.Active = false;

    private IEnumerator<Wait> EnterSpecialMap(SpecialMap map)
    {
        int lost = RollsBack ? EpisodeData.ResetEventProgress : 0;
        EpisodeData.ResetEventProgress = 0;
        int furthest = UserProfile.Theme_lastUnlokedLevel;
        var conclusion = map.Episode.Conclude(map);
        bool unlocks = EpisodeData._unlockLevel && furthest > 1 && conclusion is null && lost == 0;
        ShowSpecialTitle();
        map.FillData(lost > 0 ? lost : unlocks ? furthest - 1 : furthest, awaitsStars: unlocks || conclusion is not null);
        MapEvents.Current.OnShown();
        yield return Wait.Until(static () => !InputController.isLoading);
        if (lost > 0)
        {
            yield return Start(Entry, map.ResetLevelProgressForEvent());
            UserProfile.CurrentLevel = 1;
            EpisodeData._callBoostScreen = true;
        }
        if (unlocks)
            yield return Start(Entry, map.MoveToPath());
        if (conclusion is null)
            yield break;
        Resetdata();
        yield return Start(Entry, conclusion);
    }
}
