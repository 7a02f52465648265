using System.Diagnostics;

namespace Tundrelle.Play.Benchmarks;

internal static class Speed
{
    private const int Runs = 5;

    /// <summary>Calls per second of processor time, after as many to warm up. Other programs don't count, but this one's other threads do.</summary>
    public static double ProcessorRate(Action action, int calls)
    {
        Repeat();
        var before = Environment.CpuUsage.TotalTime;
        Repeat();
        return calls / (Environment.CpuUsage.TotalTime - before).TotalSeconds;

        void Repeat()
        {
            for (int call = 0; call < calls; call++)
                action();
        }
    }

    /// <summary>Calls per second: the median of five runs after a warm-up run.</summary>
    public static double Rate(Action action, TimeSpan runTime)
    {
        return Enumerable.Range(0, Runs + 1).Select(_ => Run()).Skip(1).Order().ElementAt(Runs / 2);

        double Run()
        {
            var clock = Stopwatch.StartNew();
            int count = 0;
            while (clock.Elapsed < runTime)
            {
                action();
                count++;
            }
            return count / clock.Elapsed.TotalSeconds;
        }
    }
}
