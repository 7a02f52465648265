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

    /// <summary>Trials share the program, as readers; a repeated one has it to itself.</summary>
    private static readonly ReaderWriterLockSlim s_program = new();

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
        s_program.EnterReadLock();
        try
        {
            string? fault = Attempt(trial, static () => Stopwatch.GetElapsedTime(0), out bool isSlow);
            if (!isSlow)
                return fault;
        }
        finally
        {
            s_program.ExitReadLock();
        }

        // A busy machine may have held it up. With the program to itself, its processor time tells.
        s_program.EnterWriteLock();
        try
        {
            return Attempt(trial, static () => Environment.CpuUsage.TotalTime, out _);
        }
        finally
        {
            s_program.ExitWriteLock();
        }
    }

    private static string? Attempt(Func<string?> trial, Func<TimeSpan> clock, out bool isSlow)
    {
        var start = clock();
        var attempt = Task.Factory.StartNew(() => Measure(trial), CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);
        isSlow = false;
        if (!attempt.Wait(s_patience))
            return $"still not done after {s_patience.TotalSeconds} s";
        var taken = clock() - start;
        isSlow = taken > s_mostTime;
        return attempt.Result ?? (isSlow ? $"took {taken.TotalSeconds:0} s" : null);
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
