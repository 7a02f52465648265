using System.Numerics;
using Tundrelle.Engine.Pictures;

namespace Tundrelle.Engine.Animation;

/// <summary>The pose of all parts of a character. Lengths are canvas units from its origin, y up.</summary>
internal sealed class CharacterPose
{
    private readonly CharacterParts _parts;
    private readonly PictureIndex _index;
    private readonly Vector2[] _joints;
    private readonly PartPose[] _now;
    private readonly PartPose[] _before;
    private readonly Matrix3x2[] _places;
    private readonly PlacedPicture[] _pictures;
    private readonly float[] _orders;

    public CharacterPose(CharacterParts parts, PictureIndex pictures)
    {
        _parts = parts;
        _index = pictures;
        int count = parts.All.Length;
        _joints = new Vector2[count];
        _now = new PartPose[count];
        _before = new PartPose[count];
        _places = new Matrix3x2[count];
        _pictures = new PlacedPicture[count];
        _orders = new float[count];
        FindJoints();
        Show(null, 0);
        Keep();
    }

    /// <summary>Samples a clip at a time; without a clip the parts take their rest pose.</summary>
    /// <param name="blend">The blend from the kept pose (0) to this one (1).</param>
    public void Show(Clip? clip, float time, float blend = 1)
    {
        for (int i = 0; i < _now.Length; i++)
            _now[i] = PartPose.AtRest(_parts.All[i], i);
        if (clip is not null)
        {
            foreach (var track in clip.Tracks)
            {
                if (track.PartIndex >= 0)
                    _now[track.PartIndex].Take(track, time);
            }
        }
        foreach (int i in _parts.ByDepth)
        {
            if (blend < 1)
                _now[i].Blend(_before[i], blend);
            _places[i] = _now[i].Matrix(_joints[i]);
            if (_parts.All[i] is { On: >= 0 and var on, Hangs: var hangs })
            {
                if (hangs)
                    _places[i].Translation = Vector2.Transform(_places[i].Translation, _places[on]);
                else
                    _places[i] *= _places[on];
            }
        }
    }

    /// <summary>Keeps this pose as the start of the blend into the next clip.</summary>
    public void Keep() => _now.CopyTo(_before, 0);

    public Matrix3x2 PlaceOf(int part) => _places[part];

    /// <summary>Collects the pictures to draw, back to front.</summary>
    public ReadOnlySpan<PlacedPicture> Compose(float unit, Tint color)
    {
        int count = 0;
        var size = Matrix3x2.CreateScale(unit);
        for (int i = 0; i < _now.Length; i++)
        {
            ref readonly var part = ref _now[i];
            if (!part.IsActive || part.Picture.Length == 0)
                continue;
            int at = count++;
            for (; at > 0 && _orders[at - 1] > part.Order; at--)
                (_orders[at], _pictures[at]) = (_orders[at - 1], _pictures[at - 1]);
            _orders[at] = part.Order;
            _pictures[at] = new PlacedPicture(_index.Find(part.Picture) ?? _index.Missing, _places[i] * size, part.Color * color);
        }
        return _pictures.AsSpan(0, count);
    }

    /// <summary>The joint of the first part without a parent is the character's origin.</summary>
    private void FindJoints()
    {
        var inFrame = Array.ConvertAll(_parts.All, JointInFrame);
        var ground = inFrame[Math.Max(0, Array.FindIndex(_parts.All, static part => part.On < 0))];
        for (int i = 0; i < inFrame.Length; i++)
        {
            var from = _parts.All[i].On is var on and >= 0 ? inFrame[on] : ground;
            _joints[i] = (inFrame[i] - from) * new Vector2(1, -1);
        }
    }

    private Vector2 JointInFrame(CharacterPart part)
        => part.Joint ?? (_index.Find(part.Picture) is { } picture
            ? new Vector2(picture.Pivot.X, 1 - picture.Pivot.Y) * picture.Size
            : Vector2.Zero);
}
