namespace Tundrelle.Game.Profile.Records;

/// <summary>An update of level files that the cloud offers.</summary>
[Dormant("XmlVersionData tells which level files are new")]
public sealed class LevelUpdateData
{
    public int levelupdateversion { get; set; }
    public int id { get; set; }

    /// <summary>The level files that the update brings.</summary>
    public IReadOnlyList<string> xmlnames { get; set; } = [];

    public int forceupdate { get; set; }

    /// <summary>The program's version in each store.</summary>
    public string? googlegameversion { get; set; }
    public string? iosgameversion { get; set; }
    public string? amazongameversion { get; set; }
}
