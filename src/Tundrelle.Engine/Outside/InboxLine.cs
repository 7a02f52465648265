namespace Tundrelle.Engine.Outside;

/// <summary>The requests to one service. Each gets exactly one callback, in request order and never inside the request.</summary>
public sealed class InboxLine
{
    private readonly Inbox _inbox;
    private readonly TimeSpan? _workerLimit;
    private readonly Queue<(long Due, Task Work, Action Callback)> _requests = new();
    private Task _lastWork = Task.CompletedTask;

    internal InboxLine(Inbox inbox, TimeSpan? workerLimit)
    {
        _inbox = inbox;
        _workerLimit = workerLimit;
    }

    /// <summary>How many requests still wait for their callback.</summary>
    public int Waiting => _requests.Count;

    /// <summary>Hands the result of the work to a callback in a later step.</summary>
    /// <param name="work">On a worker line it runs on another thread and must not touch the world.</param>
    /// <param name="failed">Makes the answer when the work throws or passes the time limit.</param>
    /// <param name="then">Runs on the world's thread. An exception in it is logged.</param>
    /// <param name="steps">The least number of steps until the callback.</param>
    public void Ask<T>(Func<CancellationToken, Task<T>> work, Func<Exception, T> failed, Action<T> then, int steps = Inbox.AnswerSteps)
    {
        var answer = _workerLimit is { } limit ? RunAfter(_lastWork, work, limit) : RunNow(work);
        _lastWork = answer;
        _requests.Enqueue((_inbox.Round + Math.Max(steps, 1), answer, () => then(ResultOf(answer, failed))));
    }

    /// <summary>Does work that is not asynchronous, and answers in a later step.</summary>
    public void Ask<T>(Func<T> work, Func<Exception, T> failed, Action<T> then, int steps = Inbox.AnswerSteps)
        => Ask(_ => Task.FromResult(work()), failed, then, steps);

    /// <summary>Queues a callback whose answer is known already, such as a refusal, behind the earlier requests.</summary>
    public void Post(Action then) => _requests.Enqueue((_inbox.Round + Inbox.AnswerSteps, Task.CompletedTask, then));

    internal void Deliver()
    {
        while (_requests.TryPeek(out var first) && first.Due <= _inbox.Round && IsDone(first.Work))
        {
            _requests.Dequeue();
            try
            {
                first.Callback();
            }
            catch (Exception error)
            {
                _inbox.Log.Error("callback of a request", error);
            }
        }
    }

    private bool IsDone(Task work)
    {
        // Unlike Wait, this throws nothing when the work has failed.
        if (_workerLimit is not null && _inbox.WaitsForWorkers)
            Task.WaitAny(work);
        return work.IsCompleted;
    }

    private static T ResultOf<T>(Task<T> answer, Func<Exception, T> failed)
        => answer.IsCompletedSuccessfully ? answer.Result : failed(answer.Exception?.InnerException ?? new TimeoutException());

    private static Task<T> RunNow<T>(Func<CancellationToken, Task<T>> work)
    {
        try
        {
            return work(CancellationToken.None);
        }
        catch (Exception error)
        {
            return Task.FromException<T>(error);
        }
    }

    private static async Task<T> RunAfter<T>(Task earlier, Func<CancellationToken, Task<T>> work, TimeSpan limit)
    {
        await earlier.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        using var timeout = new CancellationTokenSource(limit);
        var cancel = timeout.Token;
        // WaitAsync also gives up on work that ignores the token.
        return await Task.Run(() => work(cancel), cancel).WaitAsync(cancel).ConfigureAwait(false);
    }
}
