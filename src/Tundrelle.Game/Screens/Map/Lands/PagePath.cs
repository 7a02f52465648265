using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Screens.Map.Lands;

/// <summary>
/// The one curve through all level buttons of a page, in the page's units. A slot is a button's number on the page, from 0;
/// a fractional slot lies that share of the way to the next button.
/// </summary>
public sealed class PagePath
{
    private const int SamplesPerSpan = 8;

    /// <summary>The path enters the page from this far below the first bridge.</summary>
    private const float LeadIn = 300;

    private readonly SmoothLine _curve = new();
    private readonly int[] _pointOfSlot;

    /// <summary>The length of the curve up to each sample.</summary>
    private readonly float[] _lengths;

    public PagePath(IReadOnlyList<Land> lands)
    {
        var bridge = lands[0].Waypoints().Take(2).Select(static point => point.Place).ToArray();
        List<Vector2> points = [bridge[0] - new Vector2(0, LeadIn)];
        List<int> slots = [];
        for (int block = 0; block < lands.Count; block++)
        {
            foreach (var (place, isLevel) in lands[block].Waypoints())
            {
                if (isLevel)
                    slots.Add(points.Count);
                points.Add(place + new Vector2(0, block * Land.Height));
            }
        }
        if (lands[^1].HasIslands)
            points.AddRange(bridge.Select(place => place + new Vector2(0, lands.Count * Land.Height)));
        (_curve.Points, _pointOfSlot) = ([.. points], [.. slots]);
        _lengths = new float[(points.Count - 1) * SamplesPerSpan + 1];
        for (int i = 1; i < _lengths.Length; i++)
            _lengths[i] = _lengths[i - 1] + Vector2.Distance(_curve.PlaceAt((i - 1f) / SamplesPerSpan), _curve.PlaceAt((float)i / SamplesPerSpan));
    }

    public Vector2[] Points => _curve.Points;

    public float Length => _lengths[^1];

    public Vector2 PlaceOf(float slot) => _curve.PlaceAt(IndexOf(slot));

    /// <summary>The fractional index into <see cref="Points"/> of a slot.</summary>
    public float IndexOf(float slot) => IndexAt(DistanceTo(slot));

    /// <summary>
    /// The length of the path from its start. Slots from -1 to 0 lie between the foot of the first bridge and the first button;
    /// others outside the page count as the nearest button.
    /// </summary>
    public float DistanceTo(float slot)
    {
        if (slot is > -1 and < 0)
            return float.Lerp(_lengths[SamplesPerSpan], _lengths[_pointOfSlot[0] * SamplesPerSpan], slot + 1);
        int before = (int)Math.Clamp(slot, 0, _pointOfSlot.Length - 2);
        return float.Lerp(
            _lengths[_pointOfSlot[before] * SamplesPerSpan], _lengths[_pointOfSlot[before + 1] * SamplesPerSpan], Math.Clamp(slot - before, 0, 1));
    }

    /// <summary>The place and direction of the path at a distance from its start.</summary>
    public (Vector2 Place, Vector2 Direction) At(float distance) => _curve.At(IndexAt(distance));

    /// <summary>The indices of the points between which the path crosses a band of heights.</summary>
    public (int From, int To) Between(float bottom, float top)
    {
        var points = Points;
        int from = 0, to = points.Length - 1;
        while (from < to && points[from + 1].Y < bottom)
            from++;
        while (to > from && points[to - 1].Y > top)
            to--;
        return (from, to);
    }

    private float IndexAt(float distance)
    {
        int found = Array.BinarySearch(_lengths, Math.Clamp(distance, 0, Length));
        if (found >= 0)
            return (float)found / SamplesPerSpan;
        int before = ~found - 1;
        return (before + (distance - _lengths[before]) / (_lengths[before + 1] - _lengths[before])) / SamplesPerSpan;
    }
}
