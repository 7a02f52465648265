namespace Tundrelle.Game.Profile.Records;

/// <summary>How many players a condition for loading another level file has affected, as the cloud counts them.</summary>
public sealed class LevelLoadConditionDetails
{
    public string? ConditionTitle { get; set; }
    public int AffectedUsers { get; set; }
    public int NonAffectedUsers { get; set; }
}
