namespace Tundrelle.Game.Screens.Map.Lands.Scenery;

/// <summary>Where no prop may stand, and what no prop may hide. Both are made of circles.</summary>
internal sealed class KeepOut
{
    private readonly List<(Vector2 Centre, float Radius, bool StaysVisible)> _circles = [];

    /// <summary>Keeps props off a circle, and from standing in front of it.</summary>
    public void KeepVisible(Vector2 centre, float radius) => _circles.Add((centre, radius, true));

    /// <summary>Keeps props off a circle. One in front may overlap it.</summary>
    public void KeepFree(Vector2 centre, float radius) => _circles.Add((centre, radius, false));

    /// <summary>A copy with only the circles that touch a band of heights, for faster tests.</summary>
    public KeepOut Within(float bottom, float top)
    {
        var near = new KeepOut();
        near._circles.AddRange(_circles.Where(circle => circle.Centre.Y + circle.Radius > bottom && circle.Centre.Y - circle.Radius < top));
        return near;
    }

    /// <param name="body">Half the prop's width, and its height above its foot.</param>
    public bool Allows(Vector2 foot, Vector2 body)
    {
        var least = foot - new Vector2(body.X, body.X / 4);
        foreach (var (centre, radius, staysVisible) in _circles)
        {
            var most = foot + new Vector2(body.X, staysVisible ? body.Y : body.X / 4);
            if (Vector2.DistanceSquared(Vector2.Clamp(centre, least, most), centre) < radius * radius)
                return false;
        }
        return true;
    }
}
