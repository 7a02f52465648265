using Tundrelle.Game.Board.Gravity;

namespace Tundrelle.Game.Board.Motion.Ways;

/// <summary>
/// A fall through teleports. It is timed like a straight fall of the same length; the picture narrows into each entry and
/// swells out of its exit. Places along the path are counted in cells.
/// </summary>
internal sealed class Passage : Way
{
    private const float Cell = GamePlay.ObjectBaseScale;

    /// <summary>From the middle of a cell to the teleport on its edge.</summary>
    private const float Half = 0.5f;

    private readonly FallPath _path;
    private readonly CellRuns _runs;
    private readonly Fall _fall;
    private readonly int _start;
    private readonly int _end;
    private readonly int _lastExit;
    private float _at;

    /// <param name="behind">How far above its starting cell the picture is.</param>
    public Passage(FallPath path, int start, float behind, int end, Vector2 speed, float delay, CellRuns runs)
    {
        (_path, _start, _end, _at, _runs) = (path, start, end, start - behind, runs);
        _fall = new Fall(new Vector2(0, (end - _at) * Cell), Vector2.Zero, speed, delay, runs: null);
        _lastExit = end;
        while (!path.JumpsAfter(_lastExit - 1))
            _lastExit--;
    }

    /// <summary>It has come out of the last exit.</summary>
    public bool IsThrough => _at >= _lastExit - Half;

    /// <summary>Its place, but no earlier than the last exit, so that a further fall does not cross the board.</summary>
    public Vector2 Departure => PlaceAt(Math.Max(_at, _lastExit - Half), _lastExit);

    public override float Left => _fall.Left;

    public override Gesture Next => _fall.Next;

    public override bool Show(ref CandyPose pose)
    {
        _fall.Time = Time;
        bool goesOn = _fall.Show(ref pose);
        Speed = _fall.Speed;
        _at = _end - pose.Place.Y / Cell;
        int nearest = Math.Clamp((int)MathF.Round(_at), _start, _end);
        pose.Place = PlaceAt(_at, nearest);
        if (nearest == _start && _at < _start || !_path.JumpsAfter(_at > nearest ? nearest : nearest - 1))
        {
            pose.Run = _runs.At(pose.Place);
            return goesOn;
        }
        float inside = Math.Min(1, Math.Abs(_at - nearest) / Half);
        pose.Scale *= new Vector2(1 - 0.7f * inside, 1 - inside * inside);
        pose.Glow = 0.8f * inside;
        return goesOn;
    }

    private Vector2 PlaceAt(float at, int nearest) => _path[nearest]._Block.LocalPosition.AsVector2() - new Vector2(0, (at - nearest) * Cell);
}
