namespace Tundrelle.Game.Board.Motion.Gestures;

/// <summary>The candy hangs its head on a lost board, until a rescue.</summary>
/// <param name="delay">Seconds before it sinks.</param>
/// <param name="degrees">How far it leans to the left.</param>
internal sealed class Droop(float delay, float degrees) : Gesture
{
    private const float SinkSeconds = 0.6f;
    private const float RiseSeconds = 0.3f;
    private const float Flattening = 0.1f;
    private const float Widening = 0.04f;

    private float _ends = float.MaxValue;

    /// <summary>Straightens up after this many seconds.</summary>
    public void End(float after) => _ends = Math.Min(_ends, Time + after);

    public override bool Show(ref CandyPose pose)
    {
        float sunk = Eased(delay, SinkSeconds, Ease.OutBack);
        if (_ends < float.MaxValue)
            sunk *= 1 - Eased(_ends, RiseSeconds, Ease.OutBack);
        pose.Tilt += degrees * sunk;
        pose.Squash(1 + Widening * sunk, 1 - Flattening * sunk);
        return Time < _ends + RiseSeconds;
    }
}
