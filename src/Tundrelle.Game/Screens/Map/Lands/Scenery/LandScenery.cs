using Tundrelle.Engine.Pictures;

namespace Tundrelle.Game.Screens.Map.Lands.Scenery;

/// <summary>All that is drawn of one land, composed from its plan and its look. The same episode always gives the same picture.</summary>
internal sealed class LandScenery
{
    public LandScenery(Land land, Land? next, PagePath path, PictureIndex pictures)
    {
        (Land, Next, Pictures, Chance) = (land, next, pictures, new Chance((ulong)land.Episode));
        (Sky, Ground, Crossings) = (new(pictures, land.Light), new(pictures, land.Light), new(pictures, land.Light));
        Props = new PropScatter(this);
        SkyPainter.Paint(this);
        GroundPainter.Paint(this);
        CrossingPainter.Paint(this, path);
        Props.AddLandmark();
        RoadsidePainter.Paint(this, path);
        Props.Scatter();
    }

    public Land Land { get; }

    /// <summary>The land above, whose lake and bridge are the top of this one; null where the map ends at the landmark.</summary>
    public Land? Next { get; }

    public PictureIndex Pictures { get; }

    public Chance Chance { get; }

    public Collage Sky { get; }

    public Collage Ground { get; }

    /// <summary>What lies over the path and the cliffs: stairs, bridge, falls.</summary>
    public Collage Crossings { get; }

    public PropScatter Props { get; }

    public KeepOut KeepOut { get; } = new();

    /// <summary>The lips of the falls.</summary>
    public List<Vector2> Falls { get; } = [];

    /// <summary>What drifts behind the islands and the landmark.</summary>
    public List<Ornament> SkyOrnaments { get; } = [];

    /// <summary>What floats on lake and ponds.</summary>
    public List<Ornament> Swimmers { get; } = [];

    public float RandomShift() => Chance.Range(0f, 640f);
}
