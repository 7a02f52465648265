using System.Numerics;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Engine.Templates;

/// <summary>A node's placement in its parent, from its attributes.</summary>
/// <param name="otherwise">Supplies the values that are not set here.</param>
public sealed class NodePlace(NodePlace? otherwise = null)
{
    private Vector3? _at;
    private Vector3? _angles;
    private Vector3? _scale;
    private (Vector2 Min, Vector2 Max)? _anchor;
    private Vector2? _pivot;
    private Vector2? _size;
    private Vector4? _inset;

    /// <summary>The size when the template gives none: the picture's own.</summary>
    internal Vector2 NaturalSize { get => otherwise?.NaturalSize ?? field; set; } = new(100);

    private Vector3 At => _at ?? otherwise?.At ?? Vector3.Zero;

    private Vector3 Angles => _angles ?? otherwise?.Angles ?? Vector3.Zero;

    private Vector3 Scale => _scale ?? otherwise?.Scale ?? Vector3.One;

    private (Vector2 Min, Vector2 Max) Anchor => _anchor ?? otherwise?.Anchor ?? (new(0.5f), new(0.5f));

    private Vector2 Pivot => _pivot ?? otherwise?.Pivot ?? new(0.5f);

    private Vector2? Size => _size ?? otherwise?.Size;

    private Vector4? Inset => _inset ?? otherwise?.Inset;

    /// <summary>1 in each direction in which the box follows its parent's size.</summary>
    private Vector2 Filled => new(Anchor.Min.X != Anchor.Max.X ? 1 : 0, Anchor.Min.Y != Anchor.Max.Y ? 1 : 0);

    /// <summary>Applies a transform attribute; false for any other attribute.</summary>
    internal bool TrySet(string name, string text)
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

    /// <summary>Applies an attribute that only a rectangle has.</summary>
    internal bool TrySetBox(string name, string text)
    {
        switch (name)
        {
            case "size":
                _size = (Vector2)ValueText.Read(typeof(Vector2), text);
                return true;
            case "anchor":
                _anchor = AnchorText.Read(text);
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

    internal void Apply(SceneObject thing, bool hasRectangle)
    {
        thing.LocalAngles = Angles;
        thing.LocalScale = Scale;
        Position(thing, hasRectangle);
    }

    /// <summary>Applies only the angles, scale or position that <paramref name="changes"/> sets; the rest may be a tween's.</summary>
    internal void Switch(SceneObject thing, NodePlace changes)
    {
        if (changes._angles is not null)
            thing.LocalAngles = Angles;
        if (changes._scale is not null)
            thing.LocalScale = Scale;
        if (changes is not { _at: null, _anchor: null, _pivot: null, _size: null, _inset: null })
            Position(thing, thing.Rect is not null);
    }

    private void Position(SceneObject thing, bool hasRectangle)
    {
        thing.LocalPosition = At;
        if (!hasRectangle)
            return;
        var at = At.AsVector2();
        var size = Size ?? NaturalSize * (Vector2.One - Filled);
        if (Inset is { } inset)
        {
            // Insets apply only along stretched axes.
            var less = new Vector2(inset.X + inset.Z, inset.Y + inset.W) * Filled;
            size -= less;
            at += new Vector2(inset.X, inset.W) * Filled - Pivot * less;
        }
        var rectangle = thing.Rect ?? thing.Add<Rectangle>();
        rectangle.Place(Anchor.Min, Anchor.Max, Pivot, at, size);
    }
}
