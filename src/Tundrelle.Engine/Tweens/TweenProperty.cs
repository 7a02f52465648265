using System.Numerics;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Engine.Tweens;

/// <summary>A property that tweens can animate: a getter and a setter of up to four numbers.</summary>
internal sealed class TweenProperty(Func<SceneObject, Vector4> read, Action<SceneObject, Vector4> write)
{
    public static TweenProperty Position { get; } = new(o => new(o.Position, 0), (o, v) => o.Position = v.AsVector3());

    public static TweenProperty LocalPosition { get; } = new(o => new(o.LocalPosition, 0), (o, v) => o.LocalPosition = v.AsVector3());

    public static TweenProperty Scale { get; } = new(o => new(o.LocalScale, 0), (o, v) => o.LocalScale = v.AsVector3());

    public static TweenProperty Angles { get; } = new(o => new(o.LocalAngles, 0), (o, v) => o.LocalAngles = v.AsVector3());

    /// <summary>The anchored position of a rectangle, with its depth.</summary>
    public static TweenProperty Anchored { get; } = new(
        o => new(o.Rect?.AnchoredPosition3D ?? o.LocalPosition, 0),
        (o, v) =>
        {
            if (o.Rect is { } rectangle)
                rectangle.AnchoredPosition3D = v.AsVector3();
            else
                o.LocalPosition = v.AsVector3();
        });

    /// <summary>The size delta of a rectangle.</summary>
    public static TweenProperty Size { get; } = new(
        o => new(o.Rect?.SizeDelta ?? Vector2.Zero, 0, 0),
        (o, v) =>
        {
            if (o.Rect is { } rectangle)
                rectangle.SizeDelta = v.AsVector2();
        });

    /// <summary>The opacity of an object's group, or else of its own picture or text.</summary>
    public static TweenProperty Alpha { get; } = new(
        o => new(o.Get<OpacityGroup>()?.Alpha ?? o.Get<Visual>()?.Alpha ?? 1, 0, 0, 0),
        (o, v) =>
        {
            if (o.Get<OpacityGroup>() is { } group)
                group.Alpha = v.X;
            else if (o.Get<Visual>() is { } visual)
                visual.Alpha = v.X;
        });

    public static TweenProperty Color { get; } = new(
        o => (o.Get<Visual>()?.Color ?? Tint.White).AsVector(),
        (o, v) =>
        {
            if (o.Get<Visual>() is { } visual)
                visual.Color = Tint.FromVector(v);
        });

    /// <summary>How much of a filled image shows.</summary>
    public static TweenProperty Fill { get; } = new(
        o => new(o.Get<Image>()?.Fill ?? 0, 0, 0, 0),
        (o, v) =>
        {
            if (o.Get<Image>() is { } image)
                image.Fill = v.X;
        });

    public Vector4 Read(SceneObject target) => read(target);

    public void Write(SceneObject target, Vector4 value) => write(target, value);
}
