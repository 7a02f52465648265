using System.Collections.Concurrent;
using System.CommandLine;
using System.Diagnostics;

namespace Tundrelle.Play.Damage;

/// <summary>Feeds the game damaged levels, saves and server answers. Each must lead to a clear message or a game that can be played.</summary>
internal sealed class DamageCommand : Verb
{
    /// <summary>Of this many seeds one damages a save and one the servers' answers, which take longer than a level.</summary>
    private const int Round = 60;

    private readonly Option<int> _inputs = Number("--inputs", "How many damaged files and answers", 2000);
    private readonly Option<int> _seed = Seed();
    private readonly Option<int> _jobs = Jobs();
    private readonly ConcurrentDictionary<string, int> _counts = new();
    private readonly ConcurrentQueue<string> _faults = new();

    public DamageCommand() : base("damage", "Feeds the game damaged levels, saves and server answers")
    {
        Add(_inputs);
        Add(_seed);
        Add(_jobs);
    }

    protected override int Run(ParseResult arguments)
    {
        var (wanted, first, clock) = (arguments.GetValue(_inputs), arguments.GetValue(_seed), Stopwatch.StartNew());
        int next = first - 1;
        Trial.LimitHeap();
        DamagedSave.Prepare();
        ProgressBar.Show("inputs", wanted, advance => Parallel.For(0, arguments.GetValue(_jobs), _ =>
        {
            while (_counts.Values.Sum() < wanted)
                advance(Try(Interlocked.Increment(ref next)));
        }));
        var output = arguments.InvocationConfiguration.Output;
        foreach (string fault in _faults)
            output.WriteLine($"{fault}\n");
        string counts = string.Join(", ", _counts.Select(static count => $"{count.Value} {count.Key}"));
        output.WriteLine(FormattableString.Invariant($"damaged: {counts} in {clock.Elapsed.TotalSeconds:0} s, {_faults.Count} faults"));
        return _faults.IsEmpty ? 0 : 1;
    }

    /// <returns>The number of inputs.</returns>
    private int Try(int seed)
    {
        var (kind, fault, inputs) = (seed % Round) switch
        {
            0 => ("saved files", Trial.Run(() => DamagedSave.Try((ulong)seed)), DamagedSave.Files),
            1 => Answers(seed),
            < 10 => ("drafts", Trial.Run(() => DamagedDraft.Try((ulong)seed)), 1),
            _ => ("levels", Trial.Run(() => DamagedLevel.Try((ulong)seed)), 1),
        };
        if (fault is not null)
            _faults.Enqueue($"seed {seed}: {fault}");
        _counts.AddOrUpdate(kind, inputs, (_, count) => count + inputs);
        return inputs;
    }

    private static (string, string?, int) Answers(int seed)
    {
        int answers = 0;
        string? fault = Trial.Run(() =>
        {
            (string? found, answers) = DamagedAnswers.Try((ulong)seed);
            return found;
        });
        return ("answers", fault, answers);
    }
}
