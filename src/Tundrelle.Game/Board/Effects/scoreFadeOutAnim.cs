using Tundrelle.Engine.Text;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.Effects;

/// <summary>A number that grows and fades where it was earned, then goes back to the pool.</summary>
public sealed class scoreFadeOutAnim : Component
{
    /// <summary>By the colour's number; 0 stands for all others.</summary>
    private static readonly Tint[] s_colors =
    [
        .. new[] { "#E9E6E4", "#129CE6", "#E44002", "#993C0D", "#C09D14", "#099C09", "#C50000", "#E407AD" }.Select(Tint.Parse),
    ];

    /// <summary>What it grows to, times the scale of the board.</summary>
    private const float FullSize = 2.75f;

    private const float GoneAt = 0.55f;
    private const float FadingFrom = 0.2f;

    public float time { get; set; } = 0.65f;

    public void startAnimation(string score, int colorId)
    {
        var label = Get<Label>()!;
        label.Text = score;
        var color = s_colors[(uint)colorId < (uint)s_colors.Length ? colorId : 0];
        label.Style = label.Style with { Top = color, Bottom = color };
        Object.ScaleTo(Object.LocalScale * FullSize, time).From(Vector3.Zero).Ease(Ease.Linear).Only(Axes.XY);
        World.Tweens.Value(Object, 1, 0.3f, time + 0.5f, updateScoreOpecity).Ease(Ease.Linear);
        Start(Expire());
    }

    /// <summary>The number returns to the pool before the tween ends; it has faded out by then.</summary>
    public void updateScoreOpecity(float alpha) => Get<Label>()!.Alpha = Math.Clamp((alpha - GoneAt) / FadingFrom, 0, 1);

    private IEnumerator<Wait> Expire()
    {
        yield return Wait.Seconds(time + 0.1f);
        ParticleSpawner.ParticlePool.Despawn(Object);
    }
}
