using Tundrelle.Engine.Sounds;

namespace Tundrelle.Game.Screens.Wheel;

/// <summary>
/// The wheel's pointer. Each peg between two slots bends it aside; then it springs back with a tick. The ticks are soft until the
/// wheel slows down. Then it whirrs too, and the last ticks climb the scale.
/// </summary>
public sealed class SpinTikSound : Decoration, IEveryTick
{
    /// <summary>A peg touches the pointer for this many degrees of the wheel's turn.</summary>
    private const float ContactDegrees = 9;

    private const float MostBend = 30;
    private const float Stiffness = 900;
    private const float Damping = 20;

    private const float IdleVolume = 0.32f; // -10 dB
    private const int ClimbingTicks = 5;

    /// <summary>The whirr is at its loudest when the wheel turns this many degrees a second.</summary>
    private const float LoudestSpeed = 200;
    private const float WhirrRiseSeconds = 0.3f;

    private int _slot = 1;
    private float _bend;
    private float _speed;
    private float _angle;

    public SpinWheel? Wheel { get; set; }

    /// <summary>A loop.</summary>
    public SoundSource? Whirr { get; set; }

    public void Tick()
    {
        if (Wheel is null)
            return;
        _speed -= (Stiffness * _bend + Damping * _speed) * World.Delta;
        _bend += _speed * World.Delta;
        float toPeg = SpinWheel.SlotDegrees - (SpinWheel.SlotDegrees / 2 - Wheel.Angle) % SpinWheel.SlotDegrees;
        if (toPeg < ContactDegrees)
            (_bend, _speed) = (MostBend * (1 - toPeg / ContactDegrees), 0);
        Object.LocalAngle = _bend;
        if (Whirr is not null && Wheel.PegsLeft is not null)
            Swell(Whirr, (_angle - Wheel.Angle) / World.Delta);
        _angle = Wheel.Angle;
        if (Wheel.Slot == _slot)
            return;
        _slot = Wheel.Slot;
        var tick = World.Content.Sounds.Find("collisionSound");
        if (Wheel.PegsLeft is { } left)
            Object.GetOrAdd<SoundSource>().PlayOnce(tick?.Climb(ClimbingTicks - left));
        else
            Object.GetOrAdd<SoundSource>().PlayOnce(tick, IdleVolume);
    }

    private void Swell(SoundSource whirr, float speed)
    {
        if (!whirr.IsPlaying && speed > 0)
        {
            whirr.Volume = 0;
            whirr.Play();
        }
        whirr.Volume = Math.Min(whirr.Volume + World.Delta / WhirrRiseSeconds, Math.Clamp(speed / LoudestSpeed, 0, 1));
    }
}
