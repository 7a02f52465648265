using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Motion.Gestures;

namespace Tundrelle.Game.Board.Effects;

/// <summary>A lost board loses colour from the top row to the lowest, and its candies droop. A rescue brings both back in the same way.</summary>
public sealed class Gloom : Decoration, IEveryTick
{
    private const float Strength = 0.45f;
    private const float RowGap = 0.07f;
    private const float FadeSeconds = 0.4f;
    private const float LeastLean = 5;
    private const float MostLean = 11;

    private readonly List<(Visual Picture, float Delay)> _pictures = [];
    private readonly List<(Droop Droop, float Delay)> _drooping = [];
    private float _time;
    private bool _lifts;

    /// <summary>Seconds until the last picture has changed.</summary>
    private float Whole => Board.TotalRowCount * RowGap + FadeSeconds;

    private GamePlay Board => Get<GamePlay>()!;

    public void Fall()
    {
        if (!IsRunning)
            return;
        (_time, _lifts) = (0, false);
        float top = Board.Cells.Max(static cell => cell._Block.Position.Y);
        float height = top - Board.Cells.Min(static cell => cell._Block.Position.Y);
        foreach (var picture in Object.GetAllBelow<Visual>())
        {
            float part = height == 0 ? 0 : Math.Clamp((top - picture.Object.Position.Y) / height, 0, 1);
            _pictures.Add((picture, part * (Board.TotalRowCount - 1) * RowGap));
        }
        foreach (var cell in Board.Cells)
        {
            if (cell._Candy is not { } candy)
                continue;
            float delay = cell._RowID * RowGap;
            var droop = new Droop(delay, World.Looks.Range(LeastLean, MostLean) * (World.Looks.Range(0, 2) == 0 ? 1 : -1));
            _drooping.Add((droop, delay));
            Board.Motion.Play(candy, droop);
        }
    }

    void IEveryTick.Tick()
    {
        if (_pictures.Count == 0)
            return;
        if (!_lifts && !Board.Outcome.gameOver)
            Lift();
        if (_time > Whole)
            return;
        _time += World.Delta;
        foreach (var (picture, delay) in _pictures)
        {
            float part = Math.Clamp((_time - delay) / FadeSeconds, 0, 1);
            picture.Greyness = Strength * (_lifts ? 1 - part : part);
        }
        if (_lifts && _time > Whole)
            _pictures.Clear();
    }

    private void Lift()
    {
        (_time, _lifts) = (0, true);
        foreach (var (droop, delay) in _drooping)
            droop.End(delay);
        _drooping.Clear();
    }
}
