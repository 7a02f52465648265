using Tundrelle.Engine.Ui;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map.Frame;
using Tundrelle.Game.Screens.Map.Lands;

namespace Tundrelle.Game.Screens.Map.Scroll;

public sealed partial class EpisodeScrollManager
{
    private const float GlideSeconds = 0.5f;

    /// <summary>A level that is scrolled to stands this share of the window above its lower edge.</summary>
    private const float FocusShare = 0.4f;

    private const float GateHeight = 180;

    /// <summary>From the middle of a level's button to its upper edge and to the foot of its stars and below its number.</summary>
    private const float ButtonTop = 46, ButtonFoot = 54, NumberFoot = 22;

    /// <summary>From the origin of the signs that close a page to the top of the highest, wherever it sways, and to its foot. Upright there is room for its balloons, too.</summary>
    private const float WideSignTop = 190, UprightSignTop = 255, SignFoot = 57;

    /// <summary>The share of an upright window's width that the road takes. The side buttons stand beside it.</summary>
    private const float UprightShare = 0.85f;

    /// <summary>The grain of the search for a place where the bars cut no number.</summary>
    private const float PlaceStep = 8;

    /// <summary>Above or below a level, at most this many others are in view.</summary>
    private const int MostInView = 12;

    /// <summary>The height on the page that is at the window's focus line; kept when the window or the scale changes.</summary>
    private float _focus;

    /// <summary>The content has moved, or has changed its scale or its page.</summary>
    public event Action? Scrolled;

    public event Action<int>? EpisodeInViewChanged;

    /// <summary>The episode at the height where a level stands after being scrolled to.</summary>
    public int EpisodeInView { get; private set; }

    /// <summary>The scale that fits the content to the window's shape.</summary>
    public float episodeScale { get; private set; } = 1;

    /// <summary>The player's zoom on top of <see cref="episodeScale"/>; smaller shows more.</summary>
    public float Zoom { get; private set; } = 1;

    /// <summary>The lowest and the highest point of the page that the window shows.</summary>
    public (float Bottom, float Top) InView
    {
        get
        {
            var (min, max) = episodeScroll.VisibleArea;
            return (min.Y - Foot, max.Y - Foot);
        }
    }

    internal Rectangle Viewport => episodeContentRect.Object.Parent!.Rect!;

    private float SignTop => World.View.IsLandscape ? WideSignTop : UprightSignTop;

    private float ViewHeight => InView.Top - InView.Bottom;

    /// <summary>The part of the view that no bar covers, in the page's units above its lower edge.</summary>
    private (float Bottom, float Top) LevelRoom
    {
        get
        {
            float scale = episodeContentRect.Object.LocalScale.Y, foot = levelRoom.LocalPosition.Y + levelRoom.Rect!.Min.Y - Viewport.Min.Y;
            return (foot / scale, (foot + levelRoom.Rect.Size.Y) / scale);
        }
    }

    /// <summary>How far the content reaches below the first block.</summary>
    private float Foot => levelContainer.Parent!.LocalPosition.Y;

    /// <summary>Where a level stands on this page; a fraction lies on the path, that share of the way to the next level.</summary>
    public Vector2 PlaceOf(float level) => _path.PlaceOf(level - FirstLevel);

    public float PathLength(float fromLevel, float toLevel) => Math.Abs(_path.DistanceTo(toLevel - FirstLevel) - _path.DistanceTo(fromLevel - FirstLevel));

    /// <summary>-1 for a level below the window, 0 for one in view, 1 for one above; levels of other pages count too.</summary>
    public int SideOfView(int level)
    {
        if (!isEpisodeContentThisLevel(level))
            return Math.Sign(level - FirstLevel);
        var (bottom, top) = InView;
        float height = PlaceOf(level).Y;
        return height < bottom ? -1 : height > top ? 1 : 0;
    }

    /// <summary>Glides to a level of this page; does nothing for another.</summary>
    public void MoveEpisodeToLevel1(int CurrentLevel) => ScrollToLevel(CurrentLevel, GlideSeconds);

    /// <summary>Scrolls to a level, at once if no time is given or if it is on another page.</summary>
    public void ShowLevel(int level, float seconds = 0)
    {
        level = Math.Clamp(level, 1, UserProfile.TotalLevels);
        if (isEpisodeContentThisLevel(level))
            ScrollToLevel(level, seconds);
        else
            SetCurrentEpisodeContentData(level);
    }

    internal void SetScale(float fitted, float zoom)
    {
        (episodeScale, Zoom) = (fitted, zoom);
        // Zooming out stops where the scenery or the active blocks would end.
        float least = Math.Max(Viewport.Size.X / (2 * Land.HalfWidth), Viewport.Size.Y / Land.Height);
        float scale = fitted * zoom * (World.View.IsLandscape ? 1 : UprightShare);
        episodeContentRect.Object.LocalScale = new Vector3(Math.Max(scale, least));
        if (_blocks.Count > 0)
            ScrollTo(_focus, 0);
    }

    private void KeepFocus() => SetScale(episodeScale, Zoom);

    private IEnumerator<Wait> SetScrollPositionAfterDelay(float delay)
    {
        yield return Wait.Seconds(delay);
        MoveEpisodeToLevel1(NearestLevel);
    }

    private void ScrollToLevel(int level, float seconds)
    {
        if (ButtonOf(level) is not null)
            ScrollTo(FocusOf(level), seconds);
    }

    /// <summary>
    /// A level stands as near to the focus line as it can while the bars around the map leave room for its surroundings and the player's
    /// frame, and cut no other numbers. Where the road climbs too far for that, the level before gives way first: its stars, then its number.
    /// </summary>
    private float FocusOf(int level)
    {
        float height = PlaceOf(level).Y, line = FocusShare * ViewHeight;
        var (bottom, top) = LevelRoom;
        float least = bottom + ButtonFoot;
        float lowest = Math.Max(least, least + height - PlaceOf(level - 1).Y);
        float highest = top - Math.Max(HeadOf(level) - height, EpisodeScreenFrameMove.FrameTop);
        // The title names the land at the focus line.
        int block = Math.Clamp((level - FirstLevel) / UserProfile.EpisodeTotalLevels, 0, _blocks.Count - 1);
        highest = Math.Min(highest, line + height - _blocks[block].Gate.Object.LocalPosition.Y);
        if (block + 1 < _blocks.Count)
            least = Math.Max(least, line + height - _blocks[block + 1].Gate.Object.LocalPosition.Y + 1);
        lowest = Math.Max(lowest, least);
        if (lowest > highest)
            lowest += NumberFoot - ButtonFoot;
        if (lowest > highest)
            lowest = least;
        highest = Math.Max(highest, lowest);
        return height + line - ClearestPlace(level, lowest, highest, Math.Clamp(line, lowest, highest));
    }

    /// <summary>The height up to which a level's surroundings should be seen: the next level, the gate before it, or the sign that closes the page.</summary>
    private float HeadOf(int level)
    {
        if (level == Math.Min(LastLevel, UserProfile.TotalLevels))
            return pageEnd.LocalPosition.Y + signs.LocalPosition.Y + SignTop;
        return GateBefore(level + 1) is { } gate ? gate.Object.LocalPosition.Y + GateHeight : PlaceOf(level + 1).Y + ButtonTop;
    }

    /// <summary>The place for a level, as near as possible to the wanted one, at which the bars cut the fewest numbers and signs.</summary>
    private float ClearestPlace(int level, float lowest, float highest, float wanted)
    {
        float best = wanted, height = PlaceOf(level).Y;
        int fewest = CutNumbers(level, height - wanted);
        for (float away = PlaceStep; fewest > 0 && away < highest - lowest; away += PlaceStep)
        {
            for (int side = -1; side <= 1; side += 2)
            {
                float place = wanted + side * away;
                if (place >= lowest && place <= highest && CutNumbers(level, height - place) is var cut && cut < fewest)
                    (best, fewest) = (place, cut);
            }
        }
        return best;
    }

    /// <param name="level">One in view.</param>
    /// <param name="bottom">The height on the page at which the view begins.</param>
    private int CutNumbers(int level, float bottom)
    {
        float scale = episodeContentRect.Object.LocalScale.Y;
        bottom = Math.Clamp(bottom, -Foot, Math.Max(episodeContentRect.Size.Y - Foot - ViewHeight, -Foot));
        int cut = 0;
        for (int other = level - MostInView; other <= level + MostInView; other++)
        {
            if (ButtonOf(other) is { } button && bars.CutNumber((button.LocalPosition.AsVector2() - new Vector2(0, bottom)) * scale, scale))
                cut++;
        }
        float sign = pageEnd.LocalPosition.Y + signs.LocalPosition.Y - bottom, top = LevelRoom.Top;
        return sign + SignFoot < top && sign + SignTop > top ? cut + 1 : cut;
    }

    private void ScrollTo(float focus, float seconds)
    {
        var (bottom, top) = InView;
        float range = Math.Max(episodeContentRect.Size.Y - (top - bottom), 1);
        episodeScroll.ScrollTo(new Vector2(0, (Foot + focus - (top - bottom) * FocusShare) / range), seconds);
        ObserveEpisodeScroll();
        // The limits may have held the content back; a later change of scale aims at the wanted height again.
        if (seconds <= 0)
            _focus = focus;
    }

    private void ObserveEpisodeScroll()
    {
        var (bottom, top) = InView;
        _focus = float.Lerp(bottom, top, FocusShare);
        GetEpisodeInScrollRange((int)Math.Max(bottom, 0));
        ShowPath();
        lookInView.Follow(_focus);
        Scrolled?.Invoke();
        int episode = EpisodeAt(_focus);
        if (episode == EpisodeInView)
            return;
        EpisodeInView = episode;
        EpisodeInViewChanged?.Invoke(episode);
    }

    /// <summary>A land begins at its gate.</summary>
    private int EpisodeAt(float height)
    {
        int index = _blocks.Count - 1;
        while (index > 0 && !(_blocks[index].HasLevels && _blocks[index].Gate.Object.LocalPosition.Y <= height))
            index--;
        return _blocks[index].episodeNo;
    }

    private void ShowPath()
    {
        var (bottom, top) = InView;
        float walked = WalkedLevel <= FirstLevel - 1 ? 0 : WalkedLevel > LastLevel ? float.MaxValue : _path.IndexOf(WalkedLevel - FirstLevel);
        pathView.Show(bottom, top, walked);
    }
}
