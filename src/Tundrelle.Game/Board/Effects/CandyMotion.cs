using System.Numerics;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Tweens;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Board.Effects;

/// <summary>
/// Movements of a candy that mean nothing: a wave lifts it aside, it swells. Only its picture moves, so falls, swaps and
/// hints are never in the way. It sleeps while it has nothing to do.
/// </summary>
internal sealed class CandyMotion : Decoration, IEveryTick
{
    private const float OutSeconds = 0.5f;
    private const float BackSeconds = 0.4f;
    private const float SwellSeconds = 1;
    private const float Swelling = 0.35f;
    private const float SwingSeconds = 0.3f;
    private const float Calming = 6;

    private Vector2 _way;
    private float _time;

    /// <summary>Pushes the picture aside while it swells; it comes back by itself.</summary>
    public void Push(Vector2 way)
    {
        _way = way;
        _time = 0;
        Enabled = true;
    }

    public void Tick()
    {
        _time += World.Delta;
        if (_time >= SwellSeconds)
        {
            Enabled = false;
            return;
        }
        float away = _time < OutSeconds
            ? Easing.At(Ease.InBack, _time / OutSeconds)
            : Math.Max(0, 1 - (_time - OutSeconds) / BackSeconds);
        float swing = MathF.Exp(-Calming * _time) * MathF.Sin(MathF.Tau * _time / SwingSeconds);
        var sprite = Get<Sprite>()!;
        sprite.Offset = _way * away;
        sprite.Stretch = new Vector2(1 + Swelling * swing);
    }

    protected override void OnDisable()
    {
        if (Get<Sprite>() is { } sprite)
            (sprite.Offset, sprite.Stretch) = (Vector2.Zero, Vector2.One);
    }
}
