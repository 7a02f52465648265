namespace Tundrelle.Game.Screens.Wheel;

/// <summary>Lets light run round the bulbs on the wheel's rim. Each child holds one bulb's shine.</summary>
public sealed class WheelLights : Decoration, IEveryTick
{
    /// <summary>Every fourth bulb is at its brightest at the same time.</summary>
    private const float BulbsInWave = 4;

    private float _phase;

    /// <summary>Seconds from one flash of a bulb to its next.</summary>
    public float RoundSeconds { get; set; } = 1.5f;

    public void Tick()
    {
        _phase += World.Delta / RoundSeconds;
        for (int bulb = 0; bulb < Object.Children.Count; bulb++)
        {
            float age = (_phase + bulb / BulbsInWave) % 1;
            Object.Children[bulb].Children[0].LocalScale = new Vector3(1 - age * age);
        }
    }
}
