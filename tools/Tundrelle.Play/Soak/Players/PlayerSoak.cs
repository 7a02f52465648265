using System.Collections.Concurrent;
using System.Diagnostics;
using Tundrelle.Engine;
using Tundrelle.Game;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Play.Soak.Players;

/// <summary>Lets random players loose on the whole game, several at once, and reports which windows they opened.</summary>
internal sealed class PlayerSoak(int actions, int seed, int jobs)
{
    private readonly ConcurrentDictionary<string, int> _windows = new();

    /// <returns>The number of players that met a fault.</returns>
    public int Run(TextWriter output)
    {
        var clock = Stopwatch.StartNew();
        int players = (actions + RandomPlayer.Actions - 1) / RandomPlayer.Actions;
        string[] faults = [.. ProgressBar.ShowEach("players", players, jobs, index =>
        {
            var player = new RandomPlayer((ulong)(seed + index));
            player.Opened += window => _windows.AddOrUpdate(window, 1, static (_, count) => count + 1);
            return player.Play();
        }).OfType<string>()];
        foreach (string fault in faults)
            output.WriteLine($"{fault}\n");
        foreach (var (window, count) in _windows.OrderByDescending(static window => window.Value))
            output.WriteLine($"{count,8} {window}");
        string[] unopened = [.. ShippedContent.All.Templates.Paths
            .Where(static path => path.StartsWith(StackManager.Folder, StringComparison.Ordinal))
            .Select(static path => path[StackManager.Folder.Length..]).Where(name => !_windows.ContainsKey(name)).Order(StringComparer.Ordinal)];
        output.WriteLine($"never opened: {string.Join(", ", unopened)}");
        output.WriteLine(FormattableString.Invariant(
            $"{players} players, {players * RandomPlayer.Actions} actions in {clock.Elapsed.TotalSeconds:0} s, {faults.Length} faults"));
        return faults.Length;
    }
}
