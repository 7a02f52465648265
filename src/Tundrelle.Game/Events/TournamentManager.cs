namespace Tundrelle.Game.Events;

public enum TournamentTypes
{
    Level_5 = 1,
    Level_10,
    BlastTournament,
    LevelGiftTournament,
    None,
    TrophyTournament,
}

/// <summary>Knows which tournaments are running on this device.</summary>
public sealed partial class TournamentManager : Singleton<TournamentManager>
{
    /// <summary>At most one level tournament, and the trophy tournament.</summary>
    public List<TournamentTypes> CurrentActiveTournaments { get; } = [];
}
