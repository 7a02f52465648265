namespace Tundrelle.Game.Profile.Records;

/// <summary>A row of the cloud's table of level-load conditions: how many players a condition applied to, and how many not.</summary>
[Dormant("the game only writes these rows")]
public sealed class LevelLoadConditionDetails
{
    public string? ConditionTitle { get; set; }
    public int AffectedUsers { get; set; }
    public int NonAffectedUsers { get; set; }
}
