using Tundrelle.Engine.Binding;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map.Lands;

namespace Tundrelle.Game.Screens.Map.Scroll;

public sealed partial class EpisodeScrollManager
{
    /// <summary>From here on the player's frame would cover the gate's arch.</summary>
    private const float GateReach = 30;

    private readonly List<VirtualEpisodeContent> _blocks = [];

    /// <summary>A button and its level. Raised for the whole page when it is relabelled or refilled, never by scrolling.</summary>
    public event Action<SceneObject, int>? FillButton;

    /// <summary>A chest and its episode; raised together with <see cref="FillButton"/>.</summary>
    public event Action<SceneObject, int>? FillChest;

    [NamesContent(ContentKind.Template)]
    public string levelButton { get; set; } = "";

    public LandLayers layers { get; set; } = null!;

    public LookInView lookInView { get; set; } = null!;

    /// <summary>The ten blocks of the page, from the bottom.</summary>
    [Dormant("only tests look at it")]
    public IReadOnlyList<VirtualEpisodeContent> episodeData => _blocks;

    /// <summary>The path is gold and the gates are open up to here; a fraction lies between two levels.</summary>
    public float WalkedLevel
    {
        get;
        set
        {
            field = value;
            foreach (var block in _blocks)
                block.ShowWalked(value);
            LetThrough(value);
            ShowPath();
        }
    }

    /// <summary>Null if the level is not on this page, or beyond the game's last.</summary>
    public SceneObject? ButtonOf(int level)
    {
        if (!isEpisodeContentThisLevel(level) || level > UserProfile.TotalLevels)
            return null;
        var (block, button) = Math.DivRem(level - FirstLevel, UserProfile.EpisodeTotalLevels);
        return _blocks[block].levelButtons[button];
    }

    /// <summary>The gate through which the path comes to a level; null for a level in the middle of a land.</summary>
    internal LandGate? GateBefore(int level)
    {
        var (block, button) = Math.DivRem(level - FirstLevel, UserProfile.EpisodeTotalLevels);
        return button == 0 && block >= 0 && block < _blocks.Count && _blocks[block].HasLevels ? _blocks[block].Gate : null;
    }

    public SceneObject? ChestOf(int episode) => _blocks.Find(block => block.episodeNo == episode && block.HasLevels)?.chest;

    /// <summary>Fills the page anew from the player's progress.</summary>
    /// <param name="refreshEpisode">Also scrolls to the last unlocked level.</param>
    public void SyncMapProgress(bool refreshEpisode)
    {
        WalkedLevel = Math.Max(UserProfile.lastUnlokedLevel, 1);
        foreach (var block in _blocks)
        {
            if (block.HasLevels)
                InitializeEpisodeContent(block);
        }
        if (refreshEpisode)
            MoveEpisodeToLevel1(UserProfile.lastUnlokedLevel);
    }

    private void InitializeEpisodeContent(VirtualEpisodeContent block)
    {
        for (int level = block.startLevel; level <= Math.Min(block.endLevel, UserProfile.TotalLevels); level++)
            FillButton?.Invoke(block.levelButtons[level - block.startLevel], level);
        FillChest?.Invoke(block.chest, block.episodeNo);
    }

    /// <summary>Activates the block that holds the position and its two neighbours.</summary>
    private void GetEpisodeInScrollRange(int scrollPosition)
    {
        foreach (var block in _blocks)
        {
            if (block.HasLevels && block.velocityStartRange <= scrollPosition && scrollPosition <= block.velocityEndRange)
                block.ActivateEpisode();
            else
                block.DeActivateEpisode();
        }
    }

    /// <summary>A gate stands in front of the player who passes through it. Before and afterwards it stands behind the levels.</summary>
    private void LetThrough(float walked)
    {
        foreach (var block in _blocks)
        {
            var gate = block.Gate.Object;
            bool isPassed = walked > block.startLevel - 1 && walked < block.startLevel && PlaceOf(walked).Y > gate.LocalPosition.Y - GateReach;
            if (isPassed == (gate.Parent == markers))
                continue;
            gate.SetParent(isPassed ? markers : levelContainer, keepWorld: false);
            if (!isPassed)
                gate.MoveToBack();
        }
    }

    private VirtualEpisodeContent CreateEpisodeContent(int index, int episode)
    {
        var gate = World.Spawn("Parts/Map/Gate", levelContainer);
        var chestPlace = new SceneObject(World, "ChestPlace", levelContainer);
        chestPlace.Add<ChestPlace>();
        var chest = World.Spawn("Parts/Map/Chest", chestPlace);
        var buttons = new SceneObject[UserProfile.EpisodeTotalLevels];
        for (int i = 0; i < buttons.Length; i++)
            buttons[i] = World.Spawn(levelButton, levelContainer);
        foreach (var thing in (ReadOnlySpan<SceneObject>)[gate, chestPlace, .. buttons])
            thing.SetLayerBelow(levelContainer.Layer);
        return new VirtualEpisodeContent(index, layers.Build(episode), buttons, gate.Get<LandGate>()!, chest);
    }

    /// <summary>Puts the path of the page through its lands, and on it the buttons, gates and chests.</summary>
    private void LayPath()
    {
        var atlas = LandAtlas.Of(World);
        var path = atlas.PathFor(_blocks[0].episodeNo);
        if (path == _path)
            return;
        _path = path;
        pathView.Use(path);
        foreach (var block in _blocks)
            block.Place(atlas, path);
    }
}
