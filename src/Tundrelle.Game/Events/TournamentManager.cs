namespace Tundrelle.Game.Events;

/// <summary>Only the two level tournaments and the trophy are in use. The kinds of league are <see cref="Leagues.LeaderBoardTournaments"/>.</summary>
public enum TournamentTypes
{
    /// <summary>A level tournament of five levels.</summary>
    Level_5 = 1,

    /// <summary>A level tournament of ten levels.</summary>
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
