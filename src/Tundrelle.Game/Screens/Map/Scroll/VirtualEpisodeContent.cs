using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map.Lands;

namespace Tundrelle.Game.Screens.Map.Scroll;

/// <summary>One of the ten blocks of a page: a land with its buttons, gate and chest. Only blocks near the view are active.</summary>
public sealed class VirtualEpisodeContent
{
    private readonly ChestPlace _chestPlace;

    internal VirtualEpisodeContent(int index, LandObjects? scenery, SceneObject[] buttons, LandGate gate, SceneObject chest)
    {
        (Bottom, Scenery, levelButtons, this.chest) = (index * Land.Height, scenery, buttons, chest);
        (Gate, _chestPlace) = (gate, chest.GetAbove<ChestPlace>()!);
        Show(false);
    }

    public int episodeNo { get; private set; }

    public int startLevel => endLevel - UserProfile.EpisodeTotalLevels + 1;

    public int endLevel => episodeNo * UserProfile.EpisodeTotalLevels;

    /// <summary>Its object in each layer of the scenery.</summary>
    public IReadOnlyList<SceneObject> episodeBg => Scenery?.All ?? [];

    /// <summary>In level order.</summary>
    public IReadOnlyList<SceneObject> levelButtons { get; }

    public SceneObject chest { get; }

    public bool isActive { get; private set; }

    /// <summary>Null in a headless world.</summary>
    internal LandObjects? Scenery { get; }

    internal LandGate Gate { get; }

    [Dormant("only tests look at it")]
    public bool IsGateOpen => Gate.IsOpen;

    /// <summary>The height of its lower border on the page.</summary>
    public float Bottom { get; }

    /// <summary>The lowest scroll position at which the block is active.</summary>
    public float velocityStartRange => Bottom - Land.Height;

    /// <summary>The highest scroll position at which the block is active.</summary>
    public float velocityEndRange => Bottom + 2 * Land.Height;

    /// <summary>False for the blocks above the game's last level.</summary>
    public bool HasLevels => startLevel <= UserProfile.TotalLevels;

    internal void ActivateEpisode()
    {
        if (!isActive)
            Show(true);
    }

    internal void DeActivateEpisode()
    {
        if (isActive)
            Show(false);
    }

    internal void Relabel(int episode)
    {
        DeActivateEpisode();
        episodeNo = _chestPlace.Episode = episode;
        Gate.number.Text = episode.ToString();
        for (int i = 0; i < levelButtons.Count; i++)
            levelButtons[i].Name = $"Level-{startLevel + i}";
    }

    internal void Place(LandAtlas atlas, PagePath path)
    {
        var origin = new Vector2(0, Bottom);
        Gate.Object.LocalPosition = new Vector3(origin + atlas.ForEpisode(episodeNo).GatePlace, 0);
        _chestPlace.Object.LocalPosition = new Vector3(origin + new Vector2(0, Land.Height) + atlas.AboveEpisode(episodeNo).PlinthPlace, 0);
        int first = (startLevel - 1) % UserProfile.EpisodeContentTotalLevels;
        for (int i = 0; i < levelButtons.Count; i++)
            levelButtons[i].LocalPosition = new Vector3(path.PlaceOf(first + i), 0);
    }

    /// <summary>The gate is open from the player's first step beyond the last level before it.</summary>
    internal void ShowWalked(float level) => Gate.IsOpen = level > startLevel - 1;

    /// <summary>Leaves the children of the buttons alone, so that what was hidden on purpose stays hidden.</summary>
    private void Show(bool shown)
    {
        isActive = Gate.Object.Active = _chestPlace.Object.Active = shown;
        for (int i = 0; i < episodeBg.Count; i++)
            episodeBg[i].Active = shown;
        for (int i = 0; i < levelButtons.Count; i++)
            levelButtons[i].Active = shown && startLevel + i <= UserProfile.TotalLevels;
    }
}
