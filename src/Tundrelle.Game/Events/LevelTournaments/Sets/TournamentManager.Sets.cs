using Tundrelle.Game.Events.LevelTournaments;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Tables;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Events;

// Picks the levels of a level tournament: a group's sets in order, and after the last one the same sets again with their levels shuffled.
public sealed partial class TournamentManager
{
    private const string OrderKey = "levelTournament_randomlevels";

    public TournamentLevelsManager TournamentLevelSlotDetails { get => field ??= TournamentLevelsManager.Load(World.Content); set; }

    /// <summary>The positions of the running tournament that get the hard look.</summary>
    public IReadOnlyList<int> HardLevels { get; private set; } = [];

    /// <summary>The level at each position of the running tournament and its repeats; empty for the natural order.</summary>
    public IReadOnlyDictionary<int, int> RandomlevelDetails => World.Preferences.GetString(OrderKey).Split(':', StringSplitOptions.RemoveEmptyEntries)
        .Select(static (item, index) => (Position: index + 1, Level: ExtentionMenthods.TryParseInt(item.Split('_')[^1].Trim(), index + 1)))
        .ToDictionary();

    /// <summary>The set for a new tournament. The player gets the same one again until <see cref="ReleaseLevelSlot"/>.</summary>
    public LevelSlot GetNewLevelSlotId(TournamentTypes currentType)
    {
        ConvertOldSlotKeys();
        ForgetLevelOrder();
        if (LevelSlot.Read(World.Preferences.GetString(LastPlayedKey(currentType))) is { } unfinished
            && TournamentLevelSlotDetails.Find(unfinished, currentType) is not null)
        {
            return unfinished;
        }
        var slot = NextSlot(currentType);
        World.Preferences.SetString(LastPlayedKey(currentType), slot.ToString());
        return slot;
    }

    /// <summary>Finds out which levels of a set are hard. A five-level tournament shows at most one of them as hard.</summary>
    public void GetHardLevelDetails(LevelSlot slotData, TournamentTypes type)
    {
        var (set, order) = (TournamentLevelSlotDetails.Find(slotData, type), RandomlevelDetails);
        List<int> hard = [.. Positions(type).Where(position
            => set?.DifficultyOf(order.GetValueOrDefault(position, position)) is LevelDifficulty.MediumPlus or LevelDifficulty.Hard)];
        HardLevels = type == TournamentTypes.Level_5 && hard.Count > 1 ? [World.Inbox.Chance.Pick(hard)] : hard;
    }

    /// <summary>Gives up a completed set: the next tournament of its kind gets another.</summary>
    public void ReleaseLevelSlot(TournamentTypes type) => World.Preferences.Delete(LastPlayedKey(type));

    internal void ForgetLevelOrder() => World.Preferences.Delete(OrderKey);

    private static string LastPlayedKey(TournamentTypes type) => $"lastplayed_{type}";

    private static IEnumerable<int> Positions(TournamentTypes type) => Enumerable.Range(1, LevelTournament.LevelsOf(type));

    private LevelSlot NextSlot(TournamentTypes type)
    {
        var preferences = World.Preferences;
        if (!preferences.Has($"firstTimeUser_{type}"))
        {
            preferences.SetInt($"firstTimeUser_{type}", 1);
            preferences.SetString($"Slot_{type}_1", LevelSlot.First.ToString());
            return LevelSlot.First;
        }
        var range = TournamentLevelSlotDetails.GroupAt(UserProfile.lastUnlokedLevel);
        List<LevelSlot> sets = [.. from set in range?.lstSlotDetails ?? [] where set.tournamentType == type select new LevelSlot(range!.seqId, set.slotId)];
        if (sets is not [var first, ..])
            return LevelSlot.First;
        if (TakeUnused($"Slot_{type}_{first.Group}", sets) is { } fresh)
            return fresh;

        string cycleKey = $"usedSlots_{type}_{first.Group}";
        if (TakeUnused(cycleKey, sets) is not { } reused)
            preferences.SetString(cycleKey, (reused = first).ToString());
        Shuffle(TournamentLevelSlotDetails.Find(reused, type)!);
        return reused;
    }

    /// <summary>Appends the first set that a preference does not list yet; null when it lists all.</summary>
    private LevelSlot? TakeUnused(string key, List<LevelSlot> sets)
    {
        string[] used = World.Preferences.GetString(key).Split(':', StringSplitOptions.RemoveEmptyEntries);
        int index = sets.FindIndex(set => !used.Contains(set.ToString()));
        if (index < 0)
            return null;
        World.Preferences.SetString(key, string.Join(':', [.. used, sets[index].ToString()]));
        return sets[index];
    }

    /// <summary>Stores a new order of the set's levels that opens with an easy one, if it has any.</summary>
    private void Shuffle(LevelSlotsDetails set)
    {
        List<int> order = [.. Positions(set.tournamentType)];
        World.Inbox.Chance.Shuffle(order);
        int easy = Math.Max(0, order.FindIndex(level => set.DifficultyOf(level) == LevelDifficulty.EasyMedium));
        (order[0], order[easy]) = (order[easy], order[0]);
        World.Preferences.SetString(OrderKey, string.Join(" : ", order.Select(static (level, index) => $"{index + 1}_{level}")));
    }

    /// <summary>Splits the old list of used sets: both kinds once shared one list of used sets for each group.</summary>
    private void ConvertOldSlotKeys()
    {
        var preferences = World.Preferences;
        if (preferences.Has("Slot_set"))
            return;
        preferences.SetInt("Slot_set", 1);
        foreach (int group in TournamentLevelSlotDetails.lstAllSlots.Select(static group => group.seqId).Where(group => preferences.Has($"Slot_{group}")))
        {
            foreach (var type in s_levelKinds)
                preferences.SetString($"Slot_{type}_{group}", preferences.GetString($"Slot_{group}"));
            preferences.Delete($"Slot_{group}");
        }
    }
}
