using Tundrelle.Game.Profile.Documents;

namespace Tundrelle.Game.Profile.Adverts;

/// <summary>A promoted game of the same maker.</summary>
public sealed record OtherGamesBanner(int ID)
{
    internal const string EntryName = "Games";

    private const string NotGiven = "NULL";

    public string? GameName { get; init; }
    public string? PackageName { get; init; }
    public string? IosAppId { get; init; }
    public string? IconName { get; init; }
    public string? BannerName { get; init; }
    public string? OtherGamePriority { get; init; }
    public string? PlatformName { get; init; }
    public string? ButtonText { get; init; }

    internal static OtherGamesBanner Read(DocumentEntry entry) => new(entry.Number(nameof(ID)))
    {
        GameName = entry[nameof(GameName)],
        PackageName = entry[nameof(PackageName)],
        IosAppId = entry[nameof(IosAppId)],
        IconName = entry[nameof(IconName)],
        BannerName = entry[nameof(BannerName)],
        OtherGamePriority = entry[nameof(OtherGamePriority)],
        PlatformName = entry["platform"],
        ButtonText = entry[nameof(ButtonText)],
    };

    internal DocumentEntry Write() => new(EntryName,
    [
        (nameof(ID), DocumentEntry.Text(ID)),
        (nameof(GameName), GameName ?? ""),
        (nameof(PackageName), PackageName ?? ""),
        (nameof(IosAppId), IosAppId ?? ""),
        (nameof(IconName), IconName ?? ""),
        (nameof(BannerName), BannerName ?? ""),
        (nameof(OtherGamePriority), OtherGamePriority ?? ""),
        ("platform", string.IsNullOrEmpty(PlatformName) ? NotGiven : PlatformName),
        (nameof(ButtonText), string.IsNullOrEmpty(ButtonText) ? NotGiven : ButtonText),
    ]);
}
