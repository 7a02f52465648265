using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Ads.House.Windows;

/// <summary>Pages the row of cards that it sits on: to the last and back by itself, and by one page for a swipe.</summary>
public sealed class TryOtherGameSwip : Component
{
    private const float PageWidth = 540;
    private const float PageSeconds = 5;
    private const float MoveSeconds = 0.5f;
    private const float SwipePause = 1;
    private const float TurnPause = 0.8f;

    private readonly List<Image> _circles = [];
    private int _direction = 1;
    private Vector2? _touchDownPos;

    public SceneObject circlePanel { get; set; } = null!;

    /// <summary>The hidden circle that is copied for each page.</summary>
    public SceneObject IndexCircle { get; set; } = null!;

    public Picture? circleEnable { get; set; }

    public Picture? circleDisable { get; set; }

    /// <summary>The page in view, from 0.</summary>
    public int circleEnableCount { get; private set; }

    /// <summary>The number of pages can only grow.</summary>
    public void SetPages(int pages)
    {
        for (int page = _circles.Count; page < pages; page++)
        {
            var circle = IndexCircle.Clone(circlePanel);
            (circle.Name, circle.Active) = ($"Circle{page}", true);
            _circles.Add(circle.Get<Image>()!);
        }
        MarkPage();
        CancelCalls(nameof(StartAnimation));
        if (pages > 1)
            Later(PageSeconds, StartAnimation);
    }

    protected override void OnEnable()
    {
        World.Input.Down += OnDown;
        World.Input.Drag += OnDrag;
    }

    protected override void OnDisable()
    {
        World.Input.Down -= OnDown;
        World.Input.Drag -= OnDrag;
    }

    private void StartAnimation()
    {
        InputController.instance.DisableInputForDelay(TurnPause);
        Turn(_direction);
    }

    /// <summary>A swipe leaves the direction of the automatic paging as it is, except at the ends.</summary>
    private void Turn(int way)
    {
        circleEnableCount += way;
        _direction = circleEnableCount == 0 ? 1 : circleEnableCount == _circles.Count - 1 ? -1 : _direction;
        Object.StopTweens();
        Object.MoveAnchoredTo(new Vector3(-PageWidth * circleEnableCount, 0, 0), MoveSeconds).Ease(Ease.Linear);
        Later(MoveSeconds, MarkPage);
        CancelCalls(nameof(StartAnimation));
        Later(PageSeconds, StartAnimation);
    }

    private void MarkPage()
    {
        foreach (var (page, circle) in _circles.Index())
            circle.Picture = page == circleEnableCount ? circleEnable : circleDisable;
    }

    private void OnDown(Vector2 pixel) => _touchDownPos = World.Pointer.ObjectAt(pixel)?.GetAbove<TryOtherGameSwip>() == this ? pixel : null;

    private void OnDrag(Vector2 pixel, Vector2 _)
    {
        if (_touchDownPos is not { } start || !InputController.canInput || MathF.Abs(pixel.X - start.X) < World.View.SwipeDistance.X)
            return;
        _touchDownPos = null;
        // The closed gate also keeps the release from counting as a click on the card.
        InputController.instance.DisableInputForDelay(SwipePause);
        int way = pixel.X < start.X ? 1 : -1;
        if (circleEnableCount + way >= 0 && circleEnableCount + way < _circles.Count)
            Turn(way);
    }
}
