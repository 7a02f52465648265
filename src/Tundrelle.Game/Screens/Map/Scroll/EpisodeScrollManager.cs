using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Ui.Scrolling;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map.Frame;
using Tundrelle.Game.Screens.Map.Lands;
using Tundrelle.Game.Ui.Layout;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Map.Scroll;

/// <summary>
/// The scrolling world of the map. It holds one page of ten episodes and relabels the same objects for every other page.
/// What a level button shows is up to the listeners of <see cref="FillButton"/>.
/// </summary>
public sealed partial class EpisodeScrollManager : Component, ILevelRoad
{
    private const float TurnCoverSeconds = 2;
    private const float TurnScrollDelay = 0.2f;

    private sealed class Shared
    {
        public EpisodeScrollManager? Instance { get => field.Live(); set; }
    }

    private PagePath _path = null!;
    private ScreenOrientation _orientation;

    public static EpisodeScrollManager? Instance => World.Current.Shared<Shared>().Instance;

    public ScrollView episodeScroll => field ??= Get<ScrollView>()!;

    public Rectangle episodeContentRect => episodeScroll.Content!;

    /// <summary>Holds the level buttons and the chests.</summary>
    public SceneObject levelContainer { get; set; } = null!;

    /// <summary>For what stands on the map in front of the buttons. It has the units of <see cref="PlaceOf"/>.</summary>
    public SceneObject markers { get; set; } = null!;

    public PathView pathView { get; set; } = null!;

    /// <summary>The part of the window in which the player's level and its neighbours stand when the map opens.</summary>
    public SceneObject levelRoom { get; set; } = null!;

    public MapBars bars { get; set; } = null!;

    internal bool IsInTopWindow => StackManager.instance.PeekScreen()?.GetBelow<EpisodeScrollManager>() == this;

    protected override void OnCreate()
    {
        World.Shared<Shared>().Instance ??= this;
        int first = (PageOf(UserProfile.lastUnlokedLevel) - 1) * LandAtlas.LandCount + 1;
        for (int i = 0; i < LandAtlas.LandCount; i++)
            _blocks.Add(CreateEpisodeContent(i, first + i));
        episodeScroll.Scrolled += ObserveEpisodeScroll;
        Viewport.Resized += KeepFocus;
    }

    protected override void OnEnable()
    {
        _orientation = OrientationDetector.instance.currentOrientation;
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        SetCurrentEpisodeContentData(UserProfile.lastUnlokedLevel);
        ScrollToLevel(UserProfile.lastUnlokedLevel, 0);
    }

    protected override void OnDisable()
    {
        OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
        CancelCalls();
    }

    private void OnOrientationChanged(ScreenOrientation orientation)
    {
        // The event is also raised, without a change of orientation, for newly opened windows.
        if (orientation == _orientation)
            return;
        _orientation = orientation;
        episodeScroll.StopMovement();
        if (IsInTopWindow)
            Cover(NearestLevel, TurnCoverSeconds, fadesIn: true);
        Start(SetScrollPositionAfterDelay(TurnScrollDelay));
    }
}
