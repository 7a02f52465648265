using Tundrelle.Game.Screens.Map.Episodes;

namespace Tundrelle.Game.Screens.Map.Special;

/// <summary>
/// What the map needs to know of a set of levels with a map of its own. A feature adds one to <see cref="MapEvents.SpecialEpisodes"/>;
/// to enter it, it loads the set's records, makes it open and calls <see cref="EpisodeScreenManager.RestartEntry"/>.
/// </summary>
public abstract class SpecialEpisode
{
    /// <summary>The player is in this set of levels.</summary>
    public abstract bool IsOpen { get; }

    public abstract string Title { get; }

    /// <summary>The window before each level.</summary>
    public virtual string BoostWindow => "BoostScreen";

    /// <summary>A template that stands under the top bar, centred on its origin; null for none.</summary>
    public virtual string? EventButtons => null;

    /// <summary>The player may look at the map, but no level is open yet.</summary>
    public virtual bool IsLocked => false;

    public virtual ChestState Chest => ChestState.Locked;

    public abstract void OnChestPressed();

    /// <summary>The player has asked for the regular map. Afterwards <see cref="IsOpen"/> must be false.</summary>
    public abstract void Leave();

    /// <summary>Asked at each entry. A routine runs with the input gate closed, in place of the frame's walk and the booster screen.</summary>
    /// <returns>Null while there are levels to play.</returns>
    public abstract IEnumerator<Wait>? Conclude(SpecialMap map);
}
