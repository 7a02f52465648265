namespace Tundrelle.Game.Profile.Records;

/// <summary>One row of a level's leaderboard.</summary>
public sealed class LevelScoreDetails
{
    public string? userName { get; set; }
    public int avatarId { get; set; }
    public int score { get; set; }
    public int rank { get; set; }

    /// <summary>The row on the screen.</summary>
    [Dormant("the rows belong to their list")]
    public SceneObject? objContainer { get => field.Live(); set; }

    /// <summary>The player's unique id.</summary>
    public string? uID { get; set; }

    /// <summary>The rank shown while the row moves to its place.</summary>
    public int rankToDisplay_anim { get; set; }
}
