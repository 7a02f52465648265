namespace Tundrelle.Game.Tutorials.View;

/// <summary>An upright rectangle in the overlay's own space.</summary>
internal readonly record struct Area(Vector2 Min, Vector2 Max)
{
    public Vector2 Size => Max - Min;

    public Vector2 Centre => (Min + Max) / 2;

    public static Area Of(SceneObject space, SceneObject thing)
    {
        var (min, max) = thing.Rect is { } box ? (box.Min, box.Max) : default;
        return Between(space, thing.ToWorld(new(min, 0)), thing.ToWorld(new(max, 0)));
    }

    /// <summary>The area around a place of the scene, with a size in scene units.</summary>
    public static Area Around(SceneObject space, Vector3 centre, Vector2 size) => Between(space, centre - new Vector3(size / 2, 0), centre + new Vector3(size / 2, 0));

    public Area With(Area other) => new(Vector2.Min(Min, other.Min), Vector2.Max(Max, other.Max));

    public Area Moved(Vector2 way) => new(Min + way, Max + way);

    public Area Grown(float margin) => new(Min - new Vector2(margin), Max + new Vector2(margin));

    /// <summary>The size of the part that both cover.</summary>
    public float Overlap(Area other)
    {
        var shared = Vector2.Max(Vector2.Min(Max, other.Max) - Vector2.Max(Min, other.Min), Vector2.Zero);
        return shared.X * shared.Y;
    }

    private static Area Between(SceneObject space, Vector3 one, Vector3 other)
    {
        var (a, b) = (space.ToLocal(one).AsVector2(), space.ToLocal(other).AsVector2());
        return new(Vector2.Min(a, b), Vector2.Max(a, b));
    }
}
