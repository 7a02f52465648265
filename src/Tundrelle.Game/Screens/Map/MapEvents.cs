using Tundrelle.Game.Screens.Map.Panels;
using Tundrelle.Game.Screens.Map.Special;

namespace Tundrelle.Game.Screens.Map;

/// <summary>Where features listen to the map or are asked by it. There is one for each world.</summary>
public sealed class MapEvents
{
    public static MapEvents Current => World.Current.Shared<MapEvents>();

    /// <summary>The map was shown and its buttons are filled; the loading screen still covers it.</summary>
    public event Action? Shown;

    /// <summary>The map was hidden.</summary>
    public event Action? Hidden;

    /// <summary>A star of the level that was won has landed on its button: the star's number, and its world position.</summary>
    public event Action<int, Vector3>? StarLanded;

    /// <summary>A player without a life has left the life screen over the map by its close button.</summary>
    public event Action? RefillDeclined;

    /// <summary>Asked at the end of each entry; each queues the popups that are due. They open by priority once all have been asked.</summary>
    public List<Action> PopupSources { get; } = [];

    /// <summary>The buttons of the side panels, each side from the top down.</summary>
    public List<SideButton> SideButtons { get; } = [];

    /// <summary>Routines that get a completed episode and play one after another, before the frame walks into the next.</summary>
    public List<Func<int, IEnumerator<Wait>>> EpisodeEndSteps { get; } = [];

    /// <summary>Seconds that the frame waits before it leaves a newly won level, because the level's stars fly on.</summary>
    public List<Func<float>> WalkDelays { get; } = [];

    /// <summary>The sets of levels with a map of their own. The first that is open takes the place of the regular map.</summary>
    public List<SpecialEpisode> SpecialEpisodes { get; } = [];

    internal void OnShown() => Shown?.Invoke();

    internal void OnStarLanded(int number, Vector3 place) => StarLanded?.Invoke(number, place);

    internal void OnRefillDeclined() => RefillDeclined?.Invoke();

    internal void OnHidden() => Hidden?.Invoke();
}
