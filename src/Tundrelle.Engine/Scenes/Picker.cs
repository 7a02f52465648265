using System.Numerics;

namespace Tundrelle.Engine.Scenes;

/// <summary>Hit-tests the board's box colliders, ignoring any screens in front.</summary>
public static class Picker
{
    /// <summary>The cells of the board.</summary>
    public const int BoardMask = 1 << 8;

    /// <summary>The moves badge.</summary>
    public const int BadgeMask = 1 << 9;

    /// <summary>The nearest object with a collider at a point of the window, on any of the layers whose bits are set; or null.</summary>
    public static SceneObject? Pick(this World world, Vector2 pixel, int layerMask = BoardMask)
        => world.PickAt(world.View.ToWorld(pixel), layerMask);

    /// <summary>The nearest object with a collider at a place in the scene, on any of the layers whose bits are set; or null.</summary>
    public static SceneObject? PickAt(this World world, Vector3 place, int layerMask = BoardMask)
    {
        SceneObject? nearest = null;
        foreach (var component in world.Lifecycle.OfType(typeof(BoxCollider)))
        {
            var thing = component.Object;
            if (component.IsRunning && (1 << thing.Layer & layerMask) != 0 && (nearest is null || thing.Depth < nearest.Depth)
                && ((BoxCollider)component).Contains(thing.ToLocal(place).AsVector2()) && !thing.IsCollapsed)
            {
                nearest = thing;
            }
        }
        return nearest;
    }
}
