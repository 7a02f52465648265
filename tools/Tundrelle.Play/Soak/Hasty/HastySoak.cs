using System.Diagnostics;

namespace Tundrelle.Play.Soak.Hasty;

/// <summary>Lets hasty players loose on the levels, several at once.</summary>
internal sealed class HastySoak(int levels, int seed, int jobs)
{
    /// <returns>The number of players that met a fault.</returns>
    public int Run(TextWriter output)
    {
        var clock = Stopwatch.StartNew();
        int players = (levels + HastyPlayer.Levels - 1) / HastyPlayer.Levels;
        string[] faults = [.. ProgressBar.ShowEach("players", players, jobs, index => new HastyPlayer((ulong)(seed + index)).Play()).OfType<string>()];
        foreach (string fault in faults)
            output.WriteLine($"{fault}\n");
        output.WriteLine(FormattableString.Invariant(
            $"{players} players, {players * HastyPlayer.Levels} levels in {clock.Elapsed.TotalSeconds:0} s, {faults.Length} faults"));
        return faults.Length;
    }
}
