using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map.Buttons;
using Tundrelle.Game.Screens.Map.Scroll;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Screens.Map.Frame;

/// <summary>The player's frame: it stands at their level and walks to the next. A stationary copy points to it while it is out of view.</summary>
public sealed class EpisodeScreenFrameMove : Component
{
    private const float WalkSeconds = 1.5f;

    /// <summary>From the frame's first step until the new level opens.</summary>
    internal const float UnlockDelay = 0.4f;

    /// <summary>For how long the open level is seen before a popup may cover it.</summary>
    internal const float UnlockSeconds = 2;

    /// <summary>On a new page the frame stands on the first bridge, this share of the way from the last level to the next.</summary>
    private const float EntranceShare = 0.14f;

    /// <summary>A gate is open only for a player who has set out from the level before it.</summary>
    private const float FirstStep = 0.004f;

    /// <summary>From the middle of a button to the top of the frame that stands on it.</summary>
    internal const float FrameTop = EpisodeFrameCurve.Reach + 45;

    private SceneObject? _frame;
    private int _level;

    public EpisodeScrollManager scroll { get; set; } = null!;

    /// <summary>The stationary copies at the upper and the lower edge of the window.</summary>
    public SceneObject staticAbove { get; set; } = null!;

    public SceneObject staticBelow { get; set; } = null!;

    /// <summary>The frame with the marker of the current level. Its origin is the middle of that level's button.</summary>
    public SceneObject MovingObject => _frame ??= Spawn();

    private EpisodeStarAnim Buttons => Get<EpisodeStarAnim>()!;

    /// <summary>Puts the frame at a level at once, ending a walk.</summary>
    public void SetPositionForFrame(int level)
    {
        StopAll();
        _level = level;
        Place();
    }

    /// <summary>Walks from the level before to a newly unlocked one, which opens on the way.</summary>
    public Routine MoveToPath(int level) => Start(Unlock(level));

    protected override void OnCreate()
    {
        scroll.PageChanged += Place;
        scroll.Scrolled += ShowStaticCopy;
    }

    protected override void OnEnable() => _level = UserProfile.lastUnlokedLevel;

    private SceneObject Spawn()
    {
        var frame = World.Spawn("Parts/Map/PlayerFrame", scroll.markers);
        frame.Name = nameof(MovingObject);
        frame.SetLayerBelow(scroll.markers.Layer);
        return frame;
    }

    private IEnumerator<Wait> Unlock(int level)
    {
        _level = level;
        ShowMarker(false);
        var start = StandAt(level - 1);
        if (!scroll.isEpisodeContentThisLevel(level))
        {
            yield return Start(TurnPage(level));
            start = (level - 1 + EntranceShare, 0);
        }
        if (scroll.GateBefore(level) is { } gate)
        {
            gate.Open();
            start.Level += FirstStep;
        }
        scroll.ShowLevel(level, WalkSeconds);
        Start(Walk(start, level));
        yield return Wait.Seconds(UnlockDelay);
        Buttons.RevealPendingLevel();
        yield return Wait.Seconds(UnlockSeconds);
        Place();
    }

    /// <summary>Shows the page that begins with a level behind the loading screen, with the frame at its entrance.</summary>
    private IEnumerator<Wait> TurnPage(int level)
    {
        scroll.JumpToLevel(level);
        yield return Wait.Until(() => scroll.isEpisodeContentThisLevel(level));
        scroll.WalkedLevel = level - 1;
        Pose(scroll.PlaceOf(level - 1 + EntranceShare), lean: 0);
        ShowMarker(false);
        yield return Wait.Until(static () => !InputController.isLoading);
    }

    private (float Level, float Lean) StandAt(int level) => (level, EpisodeFrameCurve.LeanAt(scroll, level));

    private IEnumerator<Wait> Walk((float Level, float Lean) start, int level)
    {
        yield return Start(EpisodeFrameCurve.Walk(MovingObject, scroll, start, StandAt(level), WalkSeconds));
        Place();
    }

    private void Place()
    {
        MovingObject.Active = scroll.ButtonOf(_level) is not null;
        if (MovingObject.Active)
        {
            MovingObject.MoveToFront();
            Pose(scroll.PlaceOf(_level), EpisodeFrameCurve.LeanAt(scroll, _level));
            ShowMarker(Buttons.ButtonOf(_level)!.State == LevelState.Current);
        }
        ShowStaticCopy();
    }

    private void Pose(Vector2 place, float lean) => EpisodeFrameCurve.Pose(MovingObject, place, lean);

    private void ShowMarker(bool isShown) => EpisodeFrameCurve.ShowMarker(MovingObject, isShown, UserProfile.instance?.IsHardLevel(_level) == true);

    private void ShowStaticCopy()
    {
        int side = SideOfView();
        (staticAbove.Active, staticBelow.Active) = (side > 0, side < 0);
        if (side >= 0)
            return;
        // On the side of the page's first bridge it does not touch the sign across from that.
        var room = staticBelow.Rect!;
        room.AnchoredPosition = room.AnchoredPosition with { X = scroll.BridgeSide * Math.Abs(room.AnchoredPosition.X) };
    }

    /// <summary>Follows the frame and not its level, so that the frame and a copy of it never show together.</summary>
    private int SideOfView()
    {
        if (_frame is not { Active: true })
            return _level > 0 ? scroll.SideOfView(_level) : 0;
        var (bottom, top) = scroll.InView;
        float height = _frame.LocalPosition.Y;
        return height + FrameTop < bottom ? -1 : height > top ? 1 : 0;
    }
}
