using System.Globalization;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Sounds;
using Tundrelle.Engine.Text;

namespace Tundrelle.Game.Screens.Results.Animations;

/// <summary>Counts the label of its object from 0 up to a score while it pulses.</summary>
public sealed class s_ScoreAnimation : Component
{
    private const float PulseScale = 1.3f;
    private const float PulseSeconds = 0.1f;

    public float TimeToCompleteAnimation { get; set; } = 1.5f;

    public int Score { get; set; }

    [Bound]
    public void DoAnimation()
    {
        Get<SoundSource>()?.Play();
        Object.ScaleTo(new Vector3(PulseScale, PulseScale, 1), PulseSeconds).Ease(Ease.Linear).Loop(-1, LoopKind.BackAndForth);
        World.Tweens.Value(Object, 0, 1, TimeToCompleteAnimation, part => OnUpdateScore((int)(Score * (double)part))).Ease(Ease.Linear);
        Later(TimeToCompleteAnimation + PulseSeconds, StopScoreTween);
    }

    private void OnUpdateScore(int progress) => Get<Label>()?.Text = progress.ToString("N0", CultureInfo.InvariantCulture);

    private void StopScoreTween()
    {
        Object.StopTweens();
        Object.LocalScale = Vector3.One;
        OnUpdateScore(Score);
        Get<SoundSource>()?.Stop();
    }
}
