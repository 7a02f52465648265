using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Ads.House.MoreGames;

/// <summary>A game in a grid. Without a picture its slot stays empty.</summary>
public sealed record GameIcon(string Id, string Name, Picture? Picture);

/// <summary>
/// Pages of game icons in the viewport that it sits on, turned by swipes, by arrows and by a timer. Each orientation has its
/// own page size and remembers its own page.
/// </summary>
public sealed class IconPages : Component
{
    /// <summary>In window pixels.</summary>
    private const float SwipeDistance = 75;
    private const float TurnSeconds = 0.3f;
    private const float UprightAutomaticTurnSeconds = 0.4f;
    private const float LargestIcon = 170;
    private const float IconGap = 8;
    private const float LineHeight = 32;

    /// <summary>Narrower cells have room for two lines of a name.</summary>
    private const float OneLineWidth = 170;

    /// <summary>Names are left out where they would leave smaller icons than this.</summary>
    private const float SmallestNamedIcon = 72;
    private const float PopInterval = 0.025f;

    private static readonly Tint s_name = Tint.Parse("#7A4A2A"), s_selectedName = Tint.Parse("#C8186F");

    private readonly List<(GameIcon Game, SceneObject Slot)> _slots = [];
    private IReadOnlyList<GameIcon> _games = [];
    private (int Upright, int Wide) _page;
    private bool _isWide;
    private Vector2? _startPos;
    private bool _isSwipe;

    /// <summary>With the game's id.</summary>
    public event Action<string>? Clicked;

    /// <summary>Columns and rows of a page.</summary>
    public Vector2 Grid { get; set; }

    public Vector2 WideGrid { get; set; }

    public bool ShowsNames { get; set; }

    public bool ShowsWideNames { get; set; }

    /// <summary>Centres a row that is not full.</summary>
    public bool CentresRows { get; set; }

    public SceneObject Strip { get; set; } = null!;

    public PageControls Controls { get; set; } = null!;

    /// <summary>Seconds between automatic turns; 0 for none.</summary>
    public float SwipAnimationSpeed { get; set; }

    public int PageCount { get; private set; }

    /// <summary>The page in view, or the one that is sliding in; from 0.</summary>
    public int CurrentPage
    {
        get => _isWide ? _page.Wide : _page.Upright;
        private set => _page = _isWide ? _page with { Wide = value } : _page with { Upright = value };
    }

    /// <summary>The id of the game that has the selection frame.</summary>
    public string? MarkedId { get; private set; }

    private Vector2 PageSize => Object.Rect!.Size;

    /// <summary>Hidden pages get their icons only when shown.</summary>
    public void Show(IEnumerable<GameIcon> games)
    {
        (_games, _page) = ([.. games], default);
        if (!IsRunning)
            return;
        Build();
        PopIn();
    }

    public void Mark(string? id)
    {
        MarkedId = id;
        foreach (var (game, slot) in _slots)
        {
            slot.FindBelow("img_border")!.Active = game.Id == id;
            slot.Find<Label>("txt_name")!.Color = game.Id == id ? s_selectedName : s_name;
        }
    }

    /// <summary>Restarts the timer of the automatic turns.</summary>
    public void RestartTimer()
    {
        CancelCalls(nameof(TurnAutomatically));
        if (IsRunning && SwipAnimationSpeed > 0 && PageCount > 1)
            Later(SwipAnimationSpeed, TurnAutomatically);
    }

    /// <summary>Does not turn past the ends.</summary>
    public void TurnBy(int pages)
    {
        if (CurrentPage + pages < 0 || CurrentPage + pages >= PageCount)
            return;
        Object.PlaySound("iceCreamDrag");
        TurnTo(CurrentPage + pages, TurnSeconds);
    }

    protected override void OnEnable()
    {
        World.Input.Down += SwipeStart;
        World.Input.Drag += OnDrag;
        World.Input.Up += SwipeEnd;
        Object.Rect!.Resized += Build;
        Build();
        PopIn();
    }

    protected override void OnDisable()
    {
        World.Input.Down -= SwipeStart;
        World.Input.Drag -= OnDrag;
        World.Input.Up -= SwipeEnd;
        Object.Rect!.Resized -= Build;
        CancelCalls();
    }

    private void Build()
    {
        foreach (var (_, slot) in _slots)
        {
            slot.Active = false;
            slot.Destroy();
        }
        _slots.Clear();
        _isWide = World.View.IsLandscape;
        var layout = LayOut(_isWide ? WideGrid : Grid);
        PageCount = layout.Pages;
        foreach (var (index, game) in _games.Index())
        {
            if (game.Picture is not null)
                _slots.Add((game, MakeSlot(game, layout.PlaceOf(index, PageSize), layout.CellIn(PageSize))));
        }
        Strip.StopTweens();
        Strip.Rect!.AnchoredPosition = new Vector2(-CurrentPage * PageSize.X, 0);
        Mark(MarkedId);
        OnArrived();
    }

    /// <summary>Games that fill only a part of the one page may stand in fewer columns, if that makes room for names or larger icons.</summary>
    private PageLayout LayOut(Vector2 grid)
    {
        var full = With((int)grid.X);
        return full.Pages > 1 ? full
            : Enumerable.Range(0, (int)grid.X).Select(fewer => With((int)grid.X - fewer)).Where(static layout => layout.Pages <= 1)
                .MaxBy(Worth);

        (bool IsNamed, float Side) Worth(PageLayout layout)
        {
            var (side, nameHeight) = IconIn(layout.CellIn(PageSize));
            return (nameHeight > 0, side);
        }

        PageLayout With(int columns) => new(columns, (int)grid.Y, _games.Count, CentresRows);
    }

    private (float Side, float NameHeight) IconIn(Vector2 cell)
    {
        float nameHeight = cell.X < OneLineWidth ? 2 * LineHeight : LineHeight;
        float named = SideIn(cell - new Vector2(0, nameHeight));
        return (ShowsNames || _isWide && ShowsWideNames) && named >= SmallestNamedIcon ? (named, nameHeight) : (SideIn(cell), 0);

        static float SideIn(Vector2 room) => Math.Clamp(MathF.Min(room.X, room.Y) - IconGap, 0, LargestIcon);
    }

    private SceneObject MakeSlot(GameIcon game, Vector2 place, Vector2 cell)
    {
        var (side, nameHeight) = IconIn(cell);
        var slot = World.Spawn("Parts/MoreGames/Icon", Strip);
        slot.Name = game.Id;
        (slot.Rect!.Size, slot.Rect.AnchoredPosition) = (new Vector2(side), place + new Vector2(0, nameHeight / 2));
        slot.Find<Image>("icon")!.Picture = game.Picture;
        var name = slot.Find<Label>("txt_name")!;
        (name.Text, name.Object.Active, name.Object.Rect!.Size) = (Label.Literal(game.Name), nameHeight > 0, new Vector2(cell.X - IconGap, nameHeight));
        slot.Get<Button>()!.Clicked += _ =>
        {
            if (!_isSwipe)
                Clicked?.Invoke(game.Id);
        };
        return slot;
    }

    private void PopIn()
    {
        foreach (var (index, (_, slot)) in _slots.Index())
        {
            var icon = slot.FindBelow("icon")!;
            icon.LocalScale = Vector3.Zero;
            icon.ScaleTo(1, TurnSeconds).After(MathF.Min(index * PopInterval, TurnSeconds)).Ease(Ease.OutBack);
        }
    }

    private void SwipeStart(Vector2 pixel) => (_startPos, _isSwipe) = (pixel, false);

    private void OnDrag(Vector2 pixel, Vector2 _) => _isSwipe |= _startPos is { } start && MathF.Abs(pixel.X - start.X) > SwipeDistance;

    private void SwipeEnd(Vector2 pixel)
    {
        if (_startPos is { } start && MathF.Abs(pixel.X - start.X) > SwipeDistance && World.Pointer.ObjectAt(pixel)?.GetAbove<IconPages>() == this)
            TurnBy(pixel.X < start.X ? 1 : -1);
        _startPos = null;
    }

    private void TurnAutomatically() => TurnTo((CurrentPage + 1) % PageCount, _isWide ? TurnSeconds : UprightAutomaticTurnSeconds);

    private void TurnTo(int page, float seconds)
    {
        CancelCalls(nameof(TurnAutomatically));
        CurrentPage = page;
        Strip.StopTweens();
        Strip.MoveAnchoredTo(new Vector3(-page * PageSize.X, 0, 0), seconds).OnEnd(OnArrived);
    }

    private void OnArrived()
    {
        Controls.Show(CurrentPage, PageCount);
        RestartTimer();
    }
}
