using System.Numerics;
using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Tweens;

/// <summary>Something of an object that a tween can change: how to read it and how to write it, as up to four numbers.</summary>
public sealed class TweenProperty(Func<SceneObject, Vector4> read, Action<SceneObject, Vector4> write)
{
    public static TweenProperty Position { get; } = new(o => new(o.Position, 0), (o, v) => o.Position = v.AsVector3());

    public static TweenProperty LocalPosition { get; } = new(o => new(o.LocalPosition, 0), (o, v) => o.LocalPosition = v.AsVector3());

    public static TweenProperty Scale { get; } = new(o => new(o.LocalScale, 0), (o, v) => o.LocalScale = v.AsVector3());

    public static TweenProperty Angles { get; } = new(o => new(o.LocalAngles, 0), (o, v) => o.LocalAngles = v.AsVector3());

    public Vector4 Read(SceneObject target) => read(target);

    public void Write(SceneObject target, Vector4 value) => write(target, value);
}
