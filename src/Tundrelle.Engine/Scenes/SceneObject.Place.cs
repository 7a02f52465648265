using System.Numerics;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Engine.Scenes;

/// <summary>
/// The object's transform: position, rotation and scale, local or in world space. The board lies in the x-y plane; z only
/// orders drawing and picking (smaller is nearer). Rotations about x and y show as foreshortening.
/// </summary>
public sealed partial class SceneObject
{
    private Vector3 _localPosition;
    private Vector3 _localAngles;
    private Vector3 _localScale = Vector3.One;
    private Matrix3x2 _world = Matrix3x2.Identity;
    private float _depth;
    private float _depthScale = 1;
    private bool _moved = true;

    /// <summary>The object's rectangle, if it is on a canvas; kept in sync with the local position.</summary>
    public Rectangle? Rect { get; internal set; }

    public Vector3 LocalPosition
    {
        get => _localPosition;
        set
        {
            if (_localPosition == value)
                return;
            _localPosition = value;
            MarkMoved();
            Rect?.PlaceChanged();
        }
    }

    /// <summary>Rotations about the three axes in degrees, not normalised.</summary>
    public Vector3 LocalAngles
    {
        get => _localAngles;
        set
        {
            if (_localAngles == value)
                return;
            _localAngles = value;
            MarkMoved();
        }
    }

    /// <summary>The rotation about z in degrees, normalised to 0..360 when read.</summary>
    public float LocalAngle
    {
        get => Turn(_localAngles.Z);
        set => LocalAngles = _localAngles with { Z = value };
    }

    /// <summary>A negative component mirrors.</summary>
    public Vector3 LocalScale
    {
        get => _localScale;
        set
        {
            if (_localScale == value)
                return;
            _localScale = value;
            MarkMoved();
        }
    }

    public Vector3 Position
    {
        get
        {
            Place();
            return new Vector3(_world.M31, _world.M32, _depth);
        }
        set
        {
            if (Parent is null)
            {
                LocalPosition = value;
                return;
            }
            LocalPosition = Parent.ToLocal(value);
        }
    }

    /// <summary>The rotation about z in world space, from 0 to 360 degrees.</summary>
    public float Angle
    {
        get => Turn(_localAngles.Z + (Parent?.Angle ?? 0));
        set => LocalAngle = value - (Parent?.Angle ?? 0);
    }

    /// <summary>The scale in world space.</summary>
    public Vector3 WorldScale
    {
        get => Parent is null ? _localScale : _localScale * Parent.WorldScale;
        set
        {
            var above = Parent?.WorldScale ?? Vector3.One;
            LocalScale = new Vector3(Divide(value.X, above.X), Divide(value.Y, above.Y), Divide(value.Z, above.Z));
        }
    }

    /// <summary>The transform from local to world space.</summary>
    public ref readonly Matrix3x2 WorldMatrix
    {
        get
        {
            Place();
            return ref _world;
        }
    }

    /// <summary>The world's z of this object; smaller is nearer.</summary>
    public float Depth
    {
        get
        {
            Place();
            return _depth;
        }
    }

    /// <summary>Converts a point from local to world space.</summary>
    public Vector3 ToWorld(Vector3 local)
    {
        Place();
        var flat = Vector2.Transform(new Vector2(local.X, local.Y), _world);
        return new Vector3(flat, _depth + local.Z * _depthScale);
    }

    /// <summary>It or an ancestor is scaled to zero, so it covers no point of the world.</summary>
    public bool IsCollapsed
    {
        get
        {
            Place();
            return !Matrix3x2.Invert(_world, out _);
        }
    }

    /// <summary>Converts a point from world to local space; any point gives the origin while <see cref="IsCollapsed"/>.</summary>
    public Vector3 ToLocal(Vector3 world)
    {
        Place();
        var flat = Matrix3x2.Invert(_world, out var inverse)
            ? Vector2.Transform(new Vector2(world.X, world.Y), inverse)
            : Vector2.Zero;
        return new Vector3(flat, Divide(world.Z - _depth, _depthScale));
    }

    private void Place()
    {
        if (!_moved)
            return;
        var local = Matrix3x2.CreateScale(
            _localScale.X * Flattening(_localAngles.Y), _localScale.Y * Flattening(_localAngles.X));
        if (_localAngles.Z != 0)
            local *= Matrix3x2.CreateRotation(_localAngles.Z * (MathF.PI / 180));
        local.M31 = _localPosition.X;
        local.M32 = _localPosition.Y;
        if (Parent is null)
        {
            _world = local;
            _depth = _localPosition.Z;
            _depthScale = _localScale.Z;
        }
        else
        {
            Parent.Place();
            _world = local * Parent._world;
            _depth = Parent._depth + _localPosition.Z * Parent._depthScale;
            _depthScale = Parent._depthScale * _localScale.Z;
        }
        _moved = false;
    }

    /// <summary>The descendants of a marked object are marked already, so a second move costs nothing.</summary>
    private void MarkMoved()
    {
        if (_moved)
            return;
        _moved = true;
        foreach (var child in _children)
            child.MarkMoved();
    }

    private static float Flattening(float degrees) => degrees == 0 ? 1 : MathF.Cos(degrees * (MathF.PI / 180));

    private static float Turn(float degrees)
    {
        float turn = degrees % 360;
        return turn < 0 ? turn + 360 : turn;
    }

    private static float Divide(float value, float by) => by == 0 ? 0 : value / by;
}
