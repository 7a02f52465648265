using System.Collections.Concurrent;
using System.Diagnostics;

namespace Tundrelle.Play.Soak.Hasty;

/// <summary>Lets hasty players loose on the levels, several at once.</summary>
internal sealed class HastySoak(int levels, int seed, int jobs)
{
    /// <returns>The number of players that met a fault.</returns>
    public int Run(TextWriter output)
    {
        var clock = Stopwatch.StartNew();
        var faults = new ConcurrentQueue<string>();
        int players = (levels + HastyPlayer.Levels - 1) / HastyPlayer.Levels;
        ProgressBar.Show("players", players, advance => Parallel.For(0, players, new ParallelOptions { MaxDegreeOfParallelism = jobs }, index =>
        {
            if (new HastyPlayer((ulong)(seed + index)).Play() is { } fault)
                faults.Enqueue(fault);
            advance(1);
        }));
        foreach (string fault in faults)
            output.WriteLine($"{fault}\n");
        output.WriteLine(FormattableString.Invariant($"{players} players, {clock.Elapsed.TotalSeconds:0} s, {faults.Count} faults"));
        return faults.Count;
    }
}
