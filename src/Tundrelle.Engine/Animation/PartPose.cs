using System.Numerics;

namespace Tundrelle.Engine.Animation;

/// <summary>The pose of one part of a character: offset from its joint, rotation and appearance.</summary>
internal struct PartPose
{
    public Vector2 Place;
    public float Turn;
    public Vector2 Scale;
    public Tint Color;
    public float Order;
    public bool IsActive;
    public string Picture;

    public static PartPose AtRest(CharacterPart part, int order)
        => new() { Turn = part.Turn, Scale = part.Scale, Color = Tint.White, Order = order, IsActive = true, Picture = part.Picture };

    /// <summary>Samples the part's tracks of a clip at a time.</summary>
    public void Take(ClipTrack track, float time)
    {
        var value = track.At(time);
        switch (track.Property)
        {
            case ClipProperty.Place:
                Place = value.AsVector2();
                break;
            case ClipProperty.Turn:
                Turn = value.X;
                break;
            case ClipProperty.Scale:
                Scale = value.AsVector2();
                break;
            case ClipProperty.Color:
                Color = Tint.FromVector(value);
                break;
            case ClipProperty.Alpha:
                Color = Color.WithAlpha(value.X);
                break;
            case ClipProperty.Order:
                Order = value.X;
                break;
            case ClipProperty.Active:
                IsActive = value.X > 0;
                break;
            case ClipProperty.Picture:
                Picture = track.Keys[track.KeyAt(time)].Text;
                break;
        }
    }

    /// <summary>Blends from an earlier pose; values that cannot be interpolated switch at once.</summary>
    public void Blend(in PartPose from, float part)
    {
        Place = Vector2.Lerp(from.Place, Place, part);
        Turn = float.Lerp(from.Turn, Turn, part);
        Scale = Vector2.Lerp(from.Scale, Scale, part);
        Color = Tint.Mix(from.Color, Color, part);
    }

    public readonly Matrix3x2 Matrix(Vector2 joint)
    {
        var matrix = Matrix3x2.CreateScale(Scale) * Matrix3x2.CreateRotation(float.DegreesToRadians(Turn));
        matrix.Translation = joint + Place;
        return matrix;
    }
}
