namespace Tundrelle.Game.Board.Effects;

/// <summary>
/// Shakes the board under a blast and lets it come to rest. Shakes never add up: a lighter one is lost in a heavier one,
/// and those that follow closely are weaker, so that a chain of blasts does not make anyone dizzy.
/// </summary>
internal sealed class BoardShake : Decoration, IEveryTick
{
    private const float SwingSeconds = 0.08f;

    /// <summary>The sideways swing, as a share of the vertical.</summary>
    private const float Across = 0.45f;

    /// <summary>Seconds after a shake in which the next is weaker, and by how much.</summary>
    private const float TiredSeconds = 1.2f;
    private const float Tiredness = 0.5f;

    private Vector3 _rest;
    private float _blow;
    private float _strength;
    private float _seconds = 1;
    private float _time;
    private double _lastEnd = double.NegativeInfinity;

    private float Left => Math.Clamp(1 - _time / _seconds, 0, 1);

    /// <param name="strength">How far the board moves at first, in its own units.</param>
    /// <param name="delay">Seconds before it moves.</param>
    public void Strike(float strength, float seconds, float delay = 0)
    {
        bool isTired = strength <= _blow && World.Time < _lastEnd + TiredSeconds;
        float felt = isTired ? strength * Tiredness : strength;
        if (Enabled && felt <= _strength * Left)
            return;
        if (!Enabled)
            _rest = Object.LocalPosition;
        (_blow, _strength, _seconds, _time) = (strength, felt, seconds, -delay);
        Enabled = true;
    }

    protected override void OnCreate() => Enabled = false;

    void IEveryTick.Tick()
    {
        float time = _time;
        _time += World.Delta;
        if (time < 0)
            return;
        if (time >= _seconds)
        {
            Enabled = false;
            return;
        }
        float phase = MathF.Tau * time / SwingSeconds;
        float left = 1 - time / _seconds;
        float reach = _strength * left * left;
        Object.LocalPosition = _rest + new Vector3(Across * reach * MathF.Sin(phase * 0.7f), -reach * MathF.Cos(phase), 0);
    }

    protected override void OnDisable()
    {
        Object.LocalPosition = _rest;
        _lastEnd = World.Time;
    }
}
