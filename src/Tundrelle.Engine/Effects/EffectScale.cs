using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Effects;

/// <summary>
/// How large an effect shows. Whatever it hangs on, a canvas or the board, does not count: only the object's own scale
/// and, within an effect that a pool lends out, that of the nodes above it.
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
