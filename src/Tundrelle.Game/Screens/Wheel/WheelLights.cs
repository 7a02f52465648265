namespace Tundrelle.Game.Screens.Wheel;

/// <summary>Lets light run round the bulbs on the wheel's rim. Each child holds one bulb's shine.</summary>
public sealed class WheelLights : Decoration, IEveryTick
{
    /// <summary>Every fourth bulb is at its brightest at the same time.</summary>
    private const float BulbsInWave = 4;

    private const float BlinkSeconds = 0.22f;

    private float _phase;

    /// <summary>Seconds from one flash of a bulb to its next.</summary>
    public float RoundSeconds { get; set; } = 1.5f;

    /// <summary>All bulbs blink together.</summary>
    public bool HasWon { get; set; }

    public void Tick()
    {
        _phase += World.Delta / (HasWon ? BlinkSeconds : RoundSeconds);
        for (int bulb = 0; bulb < Object.Children.Count; bulb++)
        {
            float age = (_phase + (HasWon ? 0 : bulb / BulbsInWave)) % 1;
            Object.Children[bulb].Children[0].LocalScale = new Vector3(HasWon ? 1.25f - age * age / 2 : 1 - age * age);
        }
    }
}
