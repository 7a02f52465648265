using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Cloud.Calendar;

/// <summary>The runs of one kind of event: one in every period, numbered from 1.</summary>
/// <param name="First">When run 1 starts.</param>
/// <param name="Turns">The attributes of the runs, taken in turn.</param>
public sealed record RunSeries(Table Table, DateTime First, TimeSpan Period, TimeSpan Length, IReadOnlyList<Row> Turns)
{
    /// <summary>The rows of the runs that are on at some time from <paramref name="from"/> to <paramref name="until"/>.</summary>
    public IEnumerable<Row> RowsBetween(DateTime from, DateTime until)
    {
        for (long periods = Math.Max(0, (from - First).Ticks / Period.Ticks); StartOf(periods) <= until; periods++)
        {
            if (StartOf(periods) + Length > from)
                yield return RowOf(periods);
        }
    }

    /// <param name="periods">How many runs came before it.</param>
    public Row RowOf(long periods)
    {
        Value id = periods + 1;
        return Turns[(int)(periods % Turns.Count)].With(new()
        {
            [Table.Hash.Name] = Table.Hash.IsNumber ? id : id.Text,
            ["StartDate"] = ServerTime.Write(StartOf(periods)),
            ["EndDate"] = ServerTime.Write(StartOf(periods) + Length),
        });
    }

    private DateTime StartOf(long periods) => First.AddTicks(Period.Ticks * periods);
}
