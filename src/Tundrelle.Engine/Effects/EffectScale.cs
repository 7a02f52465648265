using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Effects;

/// <summary>
/// The scale of an effect: the object's own, times that of its ancestors within a pooled effect. The scale of the canvas or
/// board that it is attached to is ignored.
/// </summary>
internal static class EffectScale
{
    public static float Of(SceneObject thing)
    {
        float whole = 1;
        for (var at = thing; at is not null; at = at.Parent)
        {
            whole *= MathF.Abs(at.LocalScale.X);
            if (at.Get<PooledObject>() is not null)
                return whole;
        }
        return MathF.Abs(thing.LocalScale.X);
    }
}
