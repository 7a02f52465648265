using Tundrelle.Engine.Pictures;

namespace Tundrelle.Game.Events.Outside;

// The requests and answers of the outside tournament service. Each member travels as JSON under its own name.

[Dormant("no outside tournament service is connected")]
public sealed record RegisterPlayer(string advertisingId);

[Dormant("no outside tournament service is connected")]
public sealed record AuthinticatePlayer(string playerToken, string playerName, string deviceOSType, string appBuildType);

[Dormant("no outside tournament service is connected")]
public sealed record PlayerAttributesMain(PlayerAttributes playerAttributes);

[Dormant("no outside tournament service is connected")]
public sealed record PlayerAttributes(string country);

[Dormant("no outside tournament service is connected")]
public sealed record PlayerName(string playerName);

[Dormant("no outside tournament service is connected")]
public sealed record SubmitScore(int score);

[Dormant("no outside tournament service is connected")]
public sealed record AddAttempts(int addAttempts);

/// <summary>The body of a claim.</summary>
[Dormant("no outside tournament service is connected")]
public sealed record AwardedPriceId(IReadOnlyList<string> awardedPrizeIds);

/// <summary>The prizes for a range of ranks.</summary>
public sealed record PrizeBundle(string description, string imageUrl, IReadOnlyList<string>? prizeIds, int rankFrom, int rankTo, string title);

/// <param name="prizeInfoType">"VENDOR" for a prize that the game itself pays.</param>
public sealed record PrizeDetails(long dateCreated, string description, string? imageUrl, string prizeId, string prizeInfoType, string title);

/// <summary>A prize that the player has won and not claimed yet.</summary>
public sealed record AwardedPrizes(
    string awardedPrizeId, long dateOfExpiration, string description, string imageUrl, string prizeInfoType, string status, string prizeTitle);

[Dormant("no outside tournament service is connected")]
public sealed record ClaimPrizeListResponse(
    string externalPlayerId, IReadOnlyList<string> failedAwardedPrizeIds, IReadOnlyList<ClaimPrizeListResponse_ClaimedPrize> prizes);

[Dormant("no outside tournament service is connected")]
public sealed record ClaimPrizeListResponse_ClaimedPrize(
    string encryptedPrizeInfo, string encryptedPrizeInfoV2, string matchId, string prizeInfo, string prizeInfoType, string status);

/// <summary>The picture of a rank's prize. It stays on the device.</summary>
public sealed record RankWithSprite(int Rank, Picture PrizeSprite);
