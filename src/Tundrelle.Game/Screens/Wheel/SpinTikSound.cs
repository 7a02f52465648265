using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Screens.Wheel;

/// <summary>The wheel's pointer. Each peg between two slots bends it aside; then it springs back with a tick.</summary>
public sealed class SpinTikSound : Decoration, IEveryTick
{
    /// <summary>A peg touches the pointer during this many degrees of the wheel's turn.</summary>
    private const float ContactDegrees = 9;

    private const float MostBend = 30;
    private const float Stiffness = 900;
    private const float Damping = 20;

    private int _slot = 1;
    private float _bend;
    private float _speed;

    public SpinWheel? Wheel { get; set; }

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
        if (Wheel.Slot == _slot)
            return;
        _slot = Wheel.Slot;
        Object.PlaySound("collisionSound");
    }
}
