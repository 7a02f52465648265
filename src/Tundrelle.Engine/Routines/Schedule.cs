namespace Tundrelle.Engine.Routines;

/// <summary>What the schedule wakes: a routine or a delayed call.</summary>
internal interface IScheduled
{
    bool IsPending { get; }

    void Run();
}

/// <summary>
/// Resumes routines and delayed calls. In a step, expired timers run first, oldest first; then those that waited for the frame,
/// in the order in which they began to wait.
/// </summary>
internal sealed class Schedule
{
    /// <summary>Absorbs rounding errors, so that twelve steps of 1/60 s count as 0.2 s.</summary>
    private const double Tolerance = 1e-5;

    private readonly PriorityQueue<IScheduled, Turn> _byTime = new();
    private readonly PriorityQueue<IScheduled, Turn> _byRealTime = new();
    private List<IScheduled> _nextFrame = [];
    private List<IScheduled> _thisFrame = [];
    private List<IScheduled> _endOfFrame = [];
    private List<IScheduled> _ending = [];
    private long _order;

    public double Time { get; private set; }

    public double RealTime { get; private set; }

    public void At(double due, IScheduled item) => Add(_byTime, due, Time, item);

    public void AtReal(double due, IScheduled item) => Add(_byRealTime, due, RealTime, item);

    public void NextFrame(IScheduled item) => _nextFrame.Add(item);

    public void EndOfFrame(IScheduled item) => _endOfFrame.Add(item);

    /// <summary>Nothing is due in the next step.</summary>
    public bool IsQuiet(double step, double realStep)
        => _nextFrame.Count == 0 && _endOfFrame.Count == 0 && !IsDue(_byTime, Time + step) && !IsDue(_byRealTime, RealTime + realStep);

    public void Advance(double step, double realStep)
    {
        Time += step;
        RealTime += realStep;
    }

    public void RunDue()
    {
        if (_nextFrame.Count > 0)
            (_thisFrame, _nextFrame) = (_nextFrame, _thisFrame);
        RunDue(_byTime, Time);
        RunDue(_byRealTime, RealTime);
        RunAll(_thisFrame);
    }

    public void RunEndOfFrame()
    {
        if (_endOfFrame.Count == 0)
            return;
        (_ending, _endOfFrame) = (_endOfFrame, _ending);
        RunAll(_ending);
    }

    /// <summary>
    /// Anything due at once is deferred to the next frame; a repeating call without delay would otherwise never let this one
    /// end.
    /// </summary>
    private void Add(PriorityQueue<IScheduled, Turn> queue, double due, double now, IScheduled item)
    {
        if (due <= now + Tolerance)
            _nextFrame.Add(item);
        else
            queue.Enqueue(item, new Turn(due, _order++));
    }

    private static bool IsDue(PriorityQueue<IScheduled, Turn> queue, double now) => queue.TryPeek(out _, out var key) && key.Due <= now + Tolerance;

    private static void RunDue(PriorityQueue<IScheduled, Turn> queue, double now)
    {
        while (queue.TryPeek(out var item, out var key) && key.Due <= now + Tolerance)
        {
            queue.Dequeue();
            if (item.IsPending)
                item.Run();
        }
    }

    private static void RunAll(List<IScheduled> items)
    {
        for (int i = 0; i < items.Count; i++)
        {
            if (items[i].IsPending)
                items[i].Run();
        }
        items.Clear();
    }

    /// <summary>The earlier time goes first; at the same time, what was scheduled first.</summary>
    private readonly record struct Turn(double Due, long Order) : IComparable<Turn>
    {
        public int CompareTo(Turn other) => Due < other.Due ? -1 : Due > other.Due ? 1 : Order.CompareTo(other.Order);
    }
}
