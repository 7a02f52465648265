namespace Tundrelle.Game.Screens.Hud.Bosses;

/// <summary>The path of something tossed into the air: ever slower up to its highest point, and ever faster down.</summary>
/// <param name="rise">How far the highest point lies above the higher end.</param>
internal readonly struct TossPath(Vector3 start, Vector3 end, float rise)
{
    private readonly float _top = Math.Max(start.Y, end.Y) + Math.Max(rise, 0.01f);

    /// <param name="done">The part of the time that has passed.</param>
    public Vector3 At(float done)
    {
        float up = _top - start.Y;
        float down = _top - end.Y;
        float turn = MathF.Sqrt(up) / (MathF.Sqrt(up) + MathF.Sqrt(down));
        float away = done < turn ? (turn - done) / turn : (done - turn) / (1 - turn);
        return Vector3.Lerp(start, end, done) with { Y = _top - (done < turn ? up : down) * away * away };
    }
}
