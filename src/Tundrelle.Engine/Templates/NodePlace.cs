using System.Numerics;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Engine.Templates;

/// <summary>Where a node stands in its parent, as its short attributes say.</summary>
internal sealed class NodePlace
{
    private Vector3 _at;
    private Vector3 _angles;
    private Vector3 _scale = Vector3.One;
    private Vector2 _anchorMin = new(0.5f);
    private Vector2 _anchorMax = new(0.5f);
    private Vector2 _pivot = new(0.5f);
    private Vector2? _size;
    private Vector4? _inset;

    /// <summary>The box when the template names no size: a picture's own size.</summary>
    public Vector2 NaturalSize { get; set; } = new(100);

    /// <summary>Takes an attribute; false when it says nothing of a place.</summary>
    public bool TrySet(string name, string text)
    {
        switch (name)
        {
            case "at":
                _at = (Vector3)ValueText.Read(typeof(Vector3), text);
                return true;
            case "angle":
                _angles = ValueText.Numbers(text) is [var turn] ? new Vector3(0, 0, turn) : (Vector3)ValueText.Read(typeof(Vector3), text);
                return true;
            case "scale":
                _scale = ValueText.Numbers(text) switch
                {
                    [var all] => new Vector3(all),
                    [var x, var y] => new Vector3(x, y, 1),
                    _ => (Vector3)ValueText.Read(typeof(Vector3), text),
                };
                return true;
            default:
                return false;
        }
    }

    /// <summary>Takes an attribute that only a rectangle has.</summary>
    public bool TrySetBox(string name, string text)
    {
        switch (name)
        {
            case "size":
                _size = (Vector2)ValueText.Read(typeof(Vector2), text);
                return true;
            case "anchor":
                (_anchorMin, _anchorMax) = AnchorText.Read(text);
                return true;
            case "pivot":
                _pivot = AnchorText.Read(text).Min;
                return true;
            case "inset":
                _inset = ValueText.Numbers(text) is [var all] ? new Vector4(all) : (Vector4)ValueText.Read(typeof(Vector4), text);
                return true;
            default:
                return false;
        }
    }

    public void Apply(SceneObject thing, bool hasRectangle)
    {
        thing.LocalAngles = _angles;
        thing.LocalScale = _scale;
        thing.LocalPosition = _at;
        if (!hasRectangle)
            return;
        var rectangle = thing.Add<Rectangle>();
        var at = _at.AsVector2();
        var size = _size ?? NaturalSize * (Vector2.One - Filled);
        if (_inset is { } inset)
        {
            // Only the filled directions have two edges to keep a distance from.
            var less = new Vector2(inset.X + inset.Z, inset.Y + inset.W) * Filled;
            size -= less;
            at += new Vector2(inset.X, inset.W) * Filled - _pivot * less;
        }
        rectangle.Place(_anchorMin, _anchorMax, _pivot, at, size);
    }

    /// <summary>1 in each direction in which the box follows its parent's size.</summary>
    private Vector2 Filled => new(_anchorMin.X != _anchorMax.X ? 1 : 0, _anchorMin.Y != _anchorMax.Y ? 1 : 0);
}
