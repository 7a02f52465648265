using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile.Rewards;

namespace Tundrelle.Game.Events.LevelTournaments;

/// <summary>One run of a level tournament.</summary>
/// <param name="startTime">As the cloud's row has it; it may contain colons.</param>
/// <param name="endTime">Server time as text.</param>
/// <param name="rewardText">Such as "Coin_5,hammer_1".</param>
public sealed record LevelTournament(TournamentTypes tournamentType, LevelSlot levelSlot, string startTime, string endTime, string rewardText)
{
    /// <summary>The colons of the time of day cut a date into this many fields.</summary>
    private const int DateFields = 3;

    public int totalLevels => LevelsOf(tournamentType);

    /// <summary>Infinite lives come in whole hours.</summary>
    public IReadOnlyList<RewardDetails> rewards
        => DataBaseManager.GetRewardsList(rewardText.Split(',')).ConvertAll(static reward => reward with { Minutes = 0 });

    public static int LevelsOf(TournamentTypes type) => type == TournamentTypes.Level_5 ? 5 : 10;

    /// <returns>Null unless the text names one of the two kinds.</returns>
    public static TournamentTypes? KindOf(string name) => name switch
    {
        nameof(TournamentTypes.Level_5) => TournamentTypes.Level_5,
        nameof(TournamentTypes.Level_10) => TournamentTypes.Level_10,
        _ => null,
    };

    /// <summary>Reads what <see cref="Write"/> wrote; null for any other text.</summary>
    public static LevelTournament? Read(string text, string rewardText)
        => text.Split(':') is [var kind, _, var set, .. { Length: > DateFields } dates] && KindOf(kind) is { } type && LevelSlot.Read(set) is { } slot
            ? new(type, slot, string.Join(':', dates[..^DateFields]), string.Join(':', dates[^DateFields..]), rewardText)
            : null;

    public string Write() => $"{tournamentType}:{totalLevels}:{levelSlot}:{startTime}:{endTime}";

    /// <summary>The name of this kind's window, such as "LevelTournament_5_Start".</summary>
    public string Window(string name) => $"LevelTournament_{totalLevels}_{name}";
}
