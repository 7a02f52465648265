using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Screens.Map.Lands.Ornaments;

/// <summary>A butterfly that flutters along a path, again and again.</summary>
public sealed class s_butterfly : TimedOrnament
{
    private const float RoundSeconds = 25;
    private const float FlapSeconds = 0.16f;

    private readonly SmoothLine _path = new();

    /// <summary>From its starting place; a path that ends where it began has no jump.</summary>
    public Vector2[] path_points { get => _path.Points; set => _path.Points = value; }

    public SceneObject? wings { get; set; }

    protected override void Pose()
    {
        var (place, direction) = _path.At(Age / RoundSeconds % 1 * (path_points.Length - 1));
        MoveBy(place);
        Object.LocalAngle = -35 * direction.X;
        wings?.LocalScale = new Vector3(1 - 0.65f * BackAndForth(Age, FlapSeconds), 1, 1);
    }
}
