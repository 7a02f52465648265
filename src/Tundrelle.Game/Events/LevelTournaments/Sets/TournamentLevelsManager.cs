using System.Xml.Linq;
using Tundrelle.Game.Profile.Tables;

namespace Tundrelle.Game.Events.LevelTournaments;

/// <summary>The level sets of all tournaments, in groups by the player's progress. The content build derives the table.</summary>
public sealed record TournamentLevelsManager(IReadOnlyList<TournamentLevelSlots> lstAllSlots)
{
    public static TournamentLevelsManager Load(GameContent content)
        => new(LevelTables.Read(content, nameof(TournamentLevelSlots), static group => new TournamentLevelSlots(
            (int)group.Attribute("seqId")!, (int)group.Attribute("userProgress_Min")!, (int)group.Attribute("userProgress_Max")!,
            [.. group.Elements().Select(ReadSet)])));

    /// <summary>The group for a last unlocked level; the highest group serves every level that no range holds.</summary>
    public TournamentLevelSlots? GroupAt(int level)
        => lstAllSlots.FirstOrDefault(group => group.userProgress_Min <= level && level <= group.userProgress_Max)
            ?? lstAllSlots.MaxBy(static group => group.seqId);

    public LevelSlotsDetails? Find(LevelSlot slot, TournamentTypes type)
        => lstAllSlots.FirstOrDefault(group => group.seqId == slot.Group)?.lstSlotDetails
            .FirstOrDefault(set => set.slotId == slot.Set && set.tournamentType == type);

    private static LevelSlotsDetails ReadSet(XElement set) => new(
        (int)set.Attribute("slotId")!, Enum.Parse<TournamentTypes>((string)set.Attribute("tournamentType")!), [.. set.Elements().Select(LevelTables.Difficulty)]);
}

/// <summary>The sets of both kinds for the players whose last unlocked level lies in a range.</summary>
public sealed record TournamentLevelSlots(int seqId, int userProgress_Min, int userProgress_Max, IReadOnlyList<LevelSlotsDetails> lstSlotDetails);

/// <summary>The five or ten levels of one run.</summary>
public sealed record LevelSlotsDetails(int slotId, TournamentTypes tournamentType, IReadOnlyList<LevelDifficultiesData> lstLevelDifficulties)
{
    public LevelDifficulty DifficultyOf(int level)
        => lstLevelDifficulties.FirstOrDefault(group => group.Levels.Contains(level))?.levelDifficulty ?? LevelDifficulty.Medium;
}
