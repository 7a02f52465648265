using System.Collections.Concurrent;
using Spectre.Console;

namespace Tundrelle.Play;

/// <summary>Shows the progress of long work on a terminal. Piped output gets no bar and stays plain lines.</summary>
internal static class ProgressBar
{
    /// <param name="work">Gets a callback, safe on any thread, that adds to the finished amount. It must print nothing itself.</param>
    public static T Show<T>(string title, int total, Func<Action<int>, T> work)
    {
        if (Console.IsOutputRedirected || !AnsiConsole.Profile.Capabilities.Interactive || !AnsiConsole.Profile.Capabilities.Ansi)
            return work(static _ => { });
        return AnsiConsole.Progress()
            .AutoClear(true)
            .Columns(new TaskDescriptionColumn(), new ProgressBarColumn(), new PercentageColumn(), new RemainingTimeColumn())
            .Start(context =>
            {
                var task = context.AddTask(Markup.Escape(title), maxValue: total);
                return work(amount => task.Increment(amount));
            });
    }

    /// <summary>Does each part of the work on its own, on that many threads. The results are in the order of the parts.</summary>
    public static T[] ShowEach<T>(string title, int parts, int jobs, Func<int, T> work) => Show(title, parts, advance =>
    {
        var results = new T[parts];
        if (jobs == 1)
        {
            for (int i = 0; i < parts; i++, advance(1))
                results[i] = work(i);
            return results;
        }
        Parallel.ForEach(Partitioner.Create(Enumerable.Range(0, parts), EnumerablePartitionerOptions.NoBuffering), new() { MaxDegreeOfParallelism = jobs }, i =>
        {
            results[i] = work(i);
            advance(1);
        });
        return results;
    });
}
