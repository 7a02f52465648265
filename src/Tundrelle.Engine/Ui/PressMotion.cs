using System.Numerics;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Tweens;

namespace Tundrelle.Engine.Ui;

/// <summary>Shrinks a button while it is held, and lets it overshoot on release.</summary>
internal sealed class PressMotion(SceneObject button)
{
    private const float DownSeconds = 0.07f;
    private const float UpSeconds = 0.07f;
    private const float RestSeconds = 0.09f;
    private const float Pressed = 0.96f;
    private const float Sprung = 1.04f;

    private Tween? _tween;
    private Vector3 _size;

    public void Down()
    {
        if (_tween is not { IsAlive: true })
            _size = button.LocalScale;
        Go(Pressed, DownSeconds);
    }

    public void Up() => Go(Sprung, UpSeconds).OnEnd(() => Go(1, RestSeconds).Ease(Ease.InOutSine));

    private Tween Go(float size, float seconds)
    {
        _tween?.Stop();
        return _tween = button.ScaleTo(_size * size, seconds).Ease(Ease.OutQuad).InRealTime();
    }
}
