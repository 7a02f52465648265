namespace Tundrelle.Game.Screens.Hud.Ending;

/// <summary>
/// The moves left after a win. One after another they jump out of the counter as ice creams and circle over the board, until
/// each is taken away to be spent. The children of the object are the sorts of ice cream.
/// </summary>
public sealed class SpareMoves : Decoration, IEveryTick
{
    private const float FlightSeconds = 0.55f;

    /// <summary>Seconds for a whole round.</summary>
    private const float RoundSeconds = 9;

    /// <summary>How high an ice cream jumps on its way, and how far it bobs when it has arrived.</summary>
    private const float Leap = 1.2f;
    private const float Bob = 0.07f;

    /// <summary>The largest size times their number, so that many of them shrink instead of overlapping.</summary>
    private const float MostSize = 7;

    private readonly List<SceneObject> _treats = [];
    private int _moves;
    private int _seen;
    private float _gap;
    private float _time;
    private Vector3 _counter;

    public float Radius { get; set; }

    /// <summary>The scale of an ice cream when there are few.</summary>
    public float Size { get; set; }

    /// <summary>A move has left the counter; the argument counts them.</summary>
    public event Action<int>? Left;

    /// <param name="counter">World position of the moves counter.</param>
    /// <param name="seconds">All have arrived by then.</param>
    public void Gather(Vector3 counter, int moves, float seconds)
    {
        var sorts = Object.Children.ToList();
        _counter = Object.ToLocal(counter) with { Z = 0 };
        _moves = moves;
        _gap = (seconds - FlightSeconds) / moves;
        for (int i = 0; i < moves; i++)
            _treats.Add(sorts[i % sorts.Count].Clone());
    }

    /// <summary>Takes the next one away and returns its world position; null when none is left.</summary>
    public Vector3? Take()
    {
        if (_treats.Count == 0)
            return null;
        var treat = _treats[0];
        _treats.RemoveAt(0);
        treat.Destroy();
        return treat.Position;
    }

    void IEveryTick.Tick()
    {
        _time += World.Delta;
        while (_seen < _moves && _time >= _gap * _seen)
            Left?.Invoke(++_seen);
        int taken = _moves - _treats.Count;
        for (int i = 0; i < _treats.Count; i++)
            Show(_treats[i], taken + i);
    }

    private void Show(SceneObject treat, int number)
    {
        float time = _time - _gap * number;
        treat.Active = time >= 0;
        if (time < 0)
            return;
        float part = Math.Min(1, time / FlightSeconds);
        float way = Easing.At(Ease.InOutSine, part);
        float angle = MathF.Tau * (0.25f - (float)number / _moves - _time / RoundSeconds);
        float bob = 1 + Bob * MathF.Sin(MathF.Tau * _time + 2 * angle);
        var place = bob * Radius * new Vector3(MathF.Cos(angle), MathF.Sin(angle), 0);
        treat.LocalPosition = Vector3.Lerp(_counter, place, way) + new Vector3(0, Leap * MathF.Sin(MathF.PI * way), 0);
        treat.LocalAngle = 360 * (1 - way) + 12 * MathF.Sin(MathF.Tau * (_time + 0.3f * number));
        float size = Math.Min(Size, MostSize / _moves);
        treat.LocalScale = new Vector3(size * (0.35f + 0.65f * Easing.At(Ease.OutBack, part)));
    }
}
