namespace Tundrelle.Game.Profile.Records;

/// <summary>The level tournament whose levels are being played. Names the set of level records and selects the level files.</summary>
/// <param name="Levels">5 or 10.</param>
/// <param name="PartId">The level set within the group.</param>
/// <param name="SlotId">The group, chosen by the player's progress.</param>
public sealed record LevelTournamentRun(int Levels, int PartId, int SlotId, bool isRepeatMode = false)
{
    /// <summary>"Level_5" or "Level_10".</summary>
    public string Name => $"Level_{Levels}";

    /// <summary>The level file to play at each position; empty for the natural order.</summary>
    public IReadOnlyDictionary<int, int> RandomlevelDetails { get; init; } = new Dictionary<int, int>();

    /// <summary>The positions that get the hard look.</summary>
    public IReadOnlyList<int> HardLevels { get; init; } = [];
}
