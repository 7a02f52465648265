namespace Tundrelle.Game.Ads.House.Catalogue;

/// <summary>One row of a list of promoted games. All of it is untrusted text.</summary>
public sealed record SpotAdDetails
{
    public string GameId { get; init; } = "";
    public string GameName { get; init; } = "";
    public string IconName { get; init; } = "";
    public string BannerName { get; init; } = "";
    public string IOSAppId { get; init; } = "";
    public string WindowAppId { get; init; } = "";
    public string PackageName { get; init; } = "";

    /// <summary>In this game's own row: the ids of the general tab, separated by ";".</summary>
    public string GameDispalyPriorityParent { get; init; } = "";

    /// <summary>In this game's own row: the ids of the children's tab.</summary>
    public string GameDispalyPriorityChild { get; init; } = "";

    public string Plateform { get; init; } = "";

    /// <summary>"KIDS" for a children's game.</summary>
    public string GameType { get; init; } = "";

    /// <summary>In this game's own row: the campaign of the store links.</summary>
    public string ReferalShuffix { get; init; } = "";

    /// <summary>The version of the game's pictures.</summary>
    public string UpdateDateAndTime { get; init; } = "";

    public string LandscapeIconName => IconName.Replace(".png", ".jpg");

    /// <summary>The row names this game, in either store.</summary>
    internal bool IsOwnGame => PackageName == HouseAdSettings.ApplicationIdentifier || WindowAppId == HouseAdSettings.WindowsAppId;
}
