using Tundrelle.Game.Events.LevelTournaments;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Events;

// What the rest of the game asks about the level tournament, and the count of its repeat runs.
public sealed partial class TournamentManager
{
    internal const string RepeatStatusKey = "LevelTournament_RepeatModeStatus";
    internal const int MostRepeats = 3;

    private static readonly TournamentTypes[] s_levelKinds = [TournamentTypes.Level_5, TournamentTypes.Level_10];

    /// <summary>The player is on the tournament's own map, or in one of its levels.</summary>
    [Dormant("NowPlaying.IsTournament tells it")]
    public static bool IsTournamentLevelRunning => NowPlaying.IsTournament;

    /// <summary>The repeat runs that the current tournament has granted, from 0 to <see cref="MostRepeats"/>.</summary>
    public int RepeatModeCount => ExtentionMenthods.TryParseInt(World.Preferences.GetString(RepeatStatusKey).Split('-')[^1], 0);

    /// <summary>A repeat run plays the harder variants of its levels.</summary>
    public bool isRepeatMode => RepeatModeCount > 0;

    /// <summary>Zero while no repeat run is awaited.</summary>
    public static TimeSpan TimeToRepeat => Only<LevelTournamentTimer_Repeat>.Instance?.Left ?? TimeSpan.Zero;

    [Dormant("GetCurrentLevelTournament also tells which one it is")]
    public bool isLevelTournamentRunning() => GetCurrentLevelTournament() != TournamentTypes.None;

    public TournamentTypes GetCurrentLevelTournament() => s_levelKinds.FirstOrDefault(CurrentActiveTournaments.Contains, TournamentTypes.None);

    /// <param name="type">None lists neither kind.</param>
    internal void ListLevelTournament(TournamentTypes type)
    {
        CurrentActiveTournaments.RemoveAll(s_levelKinds.Contains);
        if (type != TournamentTypes.None)
            CurrentActiveTournaments.Add(type);
    }

    /// <summary>Counts one more repeat run of the tournament that ends at this time.</summary>
    internal void SetLTRepeatModeStatus(string endTime) => World.Preferences.SetString(RepeatStatusKey, $"{endTime}-{RepeatModeCount + 1}");
}
