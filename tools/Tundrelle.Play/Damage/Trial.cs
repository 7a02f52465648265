using System.Diagnostics;

namespace Tundrelle.Play.Damage;

/// <summary>Tries one damaged input. An exception would have ended the game; a hang, or much time or memory, is a fault as well.</summary>
internal static class Trial
{
    /// <summary>All that an input may allocate, in MB. The hungriest healthy ones need 200.</summary>
    private const int MostMemory = 500;

    private const int HeapLimit = 6000;

    private static readonly TimeSpan s_mostTime = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan s_patience = TimeSpan.FromMinutes(2);

    /// <summary>Lets an input that allocates without end fail instead of taking the machine's whole memory.</summary>
    public static void LimitHeap()
    {
        AppContext.SetData("GCHeapHardLimit", (ulong)HeapLimit << 20);
        GC.RefreshMemoryLimit();
    }

    /// <param name="trial">Does the same each time, and returns what went wrong or null.</param>
    /// <returns>What went wrong, or null.</returns>
    public static string? Run(Func<string?> trial)
    {
        // A busy machine may have held up the first attempt.
        string? fault = Attempt(trial, out bool isSlow);
        return isSlow ? Attempt(trial, out _) : fault;
    }

    private static string? Attempt(Func<string?> trial, out bool isSlow)
    {
        var clock = Stopwatch.StartNew();
        var attempt = Task.Factory.StartNew(() => Measure(trial), CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);
        isSlow = false;
        if (!attempt.Wait(s_patience))
            return $"still not done after {s_patience.TotalSeconds} s";
        isSlow = clock.Elapsed > s_mostTime;
        return attempt.Result ?? (isSlow ? $"took {clock.Elapsed.TotalSeconds:0} s" : null);
    }

    private static string? Measure(Func<string?> trial)
    {
        long before = GC.GetAllocatedBytesForCurrentThread();
        try
        {
            string? fault = trial();
            long memory = (GC.GetAllocatedBytesForCurrentThread() - before) >> 20;
            return fault ?? (memory > MostMemory ? $"allocated {memory} MB" : null);
        }
        catch (Exception error)
        {
            return error.ToString();
        }
    }
}
