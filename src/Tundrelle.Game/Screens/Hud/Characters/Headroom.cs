using Tundrelle.Engine.Animation;

namespace Tundrelle.Game.Screens.Hud.Characters;

/// <summary>In upright windows the girl's hat almost touches the edge, so she leaps less high there than in her clips.</summary>
public sealed class Headroom : Decoration, IEveryTick
{
    /// <summary>The share of each rise that is taken back.</summary>
    private const float Share = 0.9f;

    /// <summary>A rise up to this is breathing or a wave of her hand, not a leap; in the units of her clips.</summary>
    private const float Breath = 16;

    private SceneObject? _hat;
    private float _rest;

    public Skeleton? Girl { get => field.Live(); set; }

    protected override void OnFirstFrame()
    {
        _hat = Girl?.Node("hat");
        _rest = _hat?.LocalPosition.Y ?? 0;
    }

    void IEveryTick.Tick()
    {
        float rise = World.View.IsLandscape || _hat is null ? 0 : Math.Max(0, _hat.LocalPosition.Y - _rest - Breath) * Girl!.Object.LocalScale.Y;
        Object.Rect?.AnchoredPosition = new Vector2(0, -Share * rise);
    }
}
