namespace Tundrelle.Game.Board.Motion.Gestures;

/// <summary>A candy that is about to blast does not grow evenly but in beats, each of which ends a little too large.</summary>
/// <param name="Grown">How much of its growth it has, from 0 to 1.</param>
/// <param name="Within">How much of the current beat has passed, from 0 to 1.</param>
internal readonly record struct SwellingBeats(float Grown, float Within)
{
    private const int Count = 3;

    /// <summary>Growing takes this part of a beat; for the rest the candy only trembles.</summary>
    private const float Growing = 1 / 1.6f;

    /// <param name="part">How much of the whole time has passed, from 0 to 1.</param>
    public static SwellingBeats At(float part)
    {
        float beat = Math.Clamp(part, 0, 0.999f) * Count;
        float within = beat - MathF.Floor(beat);
        return new((MathF.Floor(beat) + Easing.At(Ease.OutBack, Math.Min(1, within / Growing))) / Count, within);
    }
}
