using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Cloud.Runs;

/// <summary>What decides whether a player may join a run.</summary>
/// <param name="IsTester">The game runs in the test environment.</param>
public sealed record Entrant(DateTime Now, string AppVersion, int LastUnlockedLevel, int TotalLevels, bool IsTester = false);

/// <summary>The row of one run of a timed event.</summary>
public abstract class EventRun(Row row)
{
    /// <summary>Nobody joins in the last hours of a run.</summary>
    protected static readonly TimeSpan ClosingTime = TimeSpan.FromHours(2);

    /// <summary>Server time as text.</summary>
    public string StartDate => Row.Text("StartDate");

    /// <inheritdoc cref="StartDate"/>
    public string EndDate => Row.Text("EndDate");

    /// <summary>The earliest possible time if the row's text is not a date.</summary>
    public DateTime End => ServerTime.Read(EndDate) ?? DateTime.MinValue;

    protected Row Row => row;

    /// <summary>Runs that overlap are the operator's mistake, and start nothing.</summary>
    protected virtual bool MayOverlap => false;

    /// <summary>Of the runs that are on, the one that a player may join.</summary>
    public static T? Choose<T>(IReadOnlyList<T> running, Entrant player) where T : EventRun
        => running.MinBy(static run => run.StartDate, StringComparer.Ordinal) is { } first
            && (running.Count == 1 || first.MayOverlap) && first.End > player.Now && first.Admits(player)
            ? first
            : null;

    protected abstract bool Admits(Entrant player);

    protected TimeSpan TimeLeft(Entrant player) => End - player.Now;

    /// <summary>A tester may join until the end.</summary>
    protected bool HasTimeToJoin(Entrant player) => player.IsTester || TimeLeft(player) >= ClosingTime;

    /// <summary>Of the four lists of excluded versions only this one is consulted.</summary>
    protected bool Excludes(Entrant player)
        => Row.Text("GoogleExcludeVersions").Split([',', ';', ' '], StringSplitOptions.RemoveEmptyEntries).Contains(player.AppVersion);
}
