using Tundrelle.Engine.Diagnostics;

namespace Tundrelle.Engine.Outside;

/// <summary>
/// The only way by which answers from outside reach a world. <see cref="World.Step"/> delivers them at one fixed place, on
/// the world's thread. Each service opens a line of its own, so that a slow one does not hold up the others.
/// </summary>
public sealed class Inbox
{
    /// <summary>No answer comes sooner than this many steps after its request.</summary>
    public const int AnswerSteps = 3;

    private readonly List<InboxLine> _lines = [];

    internal Inbox(ulong seed, GameLog log)
    {
        Chance = new Chance(seed);
        Log = log;
    }

    /// <summary>The random stream for callbacks. Drawing from <see cref="World.Rules"/> there would let a late answer change the board.</summary>
    public Chance Chance { get; }

    /// <summary>No request waits for its answer.</summary>
    public bool IsEmpty => _lines.TrueForAll(static line => line.Waiting == 0);

    internal GameLog Log { get; }

    /// <inheritdoc cref="WorldOptions.WaitsForWorkers"/>
    internal bool WaitsForWorkers { get; init; }

    /// <summary>The number of deliveries so far: one in each step.</summary>
    internal long Round { get; private set; }

    /// <summary>A line whose work begins inside the request, on the world's thread. The work must not block.</summary>
    public InboxLine OpenLine() => Open(null);

    /// <summary>A line whose work is done in the background, one request after the other, each within the time limit.</summary>
    public InboxLine OpenWorkerLine(TimeSpan limit) => Open(limit);

    internal void Deliver()
    {
        Round++;
        // By index, because a callback may open a line.
        for (int i = 0; i < _lines.Count; i++)
            _lines[i].Deliver();
    }

    private InboxLine Open(TimeSpan? workerLimit)
    {
        var line = new InboxLine(this, workerLimit);
        _lines.Add(line);
        return line;
    }
}
