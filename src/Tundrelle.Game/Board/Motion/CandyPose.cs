namespace Tundrelle.Game.Board.Motion;

/// <summary>How a candy is drawn in one frame. It starts from the candy's real transform, and each gesture modifies it.</summary>
internal struct CandyPose
{
    /// <summary>From the middle of a candy to its lower edge.</summary>
    private const float Foot = 0.4f;

    public Vector2 Place;

    public Vector2 Scale;

    /// <summary>Degrees that the picture leans to the left.</summary>
    public float Tilt;

    /// <summary>Brightening, from 0 to 1.</summary>
    public float Glow;

    /// <summary>Draws the candy in front of its neighbours.</summary>
    public bool IsInFront;

    /// <summary>The run of cells inside which it shows; null where nothing hides it.</summary>
    public CellRun? Run;

    /// <summary>Squashes or stretches it, while the foot of the candy stays where it is.</summary>
    public void Squash(float across, float up)
    {
        Place.Y -= Foot * Scale.Y * (1 - up);
        Scale *= new Vector2(across, up);
    }
}
