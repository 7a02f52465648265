namespace Tundrelle.Game.Board.State;

/// <summary>
/// The running work that carries a rule: flights that score on arrival, attacks, cascades. The end of a move waits for all
/// of it before the level is lost and before the input gate opens. So such work never opens the gate itself, and never
/// waits for the end of a move.
/// </summary>
public sealed class PendingWork(GamePlay board)
{
    private int _running;
    private int _moving;

    public bool IsBusy => _running > 0 || _moving > 0;

    /// <summary>A swap, a cascade or a turn is changing the cells.</summary>
    public bool IsMoving => _moving > 0;

    /// <summary>Starts work that runs beside everything else, and so moves no candy off its cell.</summary>
    public Routine Run(IEnumerator<Wait> work) => board.Start(Counted(work));

    /// <summary>Applies a rule after a delay.</summary>
    public void After(float seconds, Action rule) => Run(Delayed(seconds, rule));

    /// <summary>Starts work that moves candies, as soon as nothing else does. A cascade or turn must not wait for it.</summary>
    public Routine RunWhenStill(IEnumerator<Wait> work) => Run(WhenStill(work));

    /// <summary>Counts as changing the cells until it is disposed.</summary>
    public Scope Moving()
    {
        _moving++;
        return new Scope(this);
    }

    /// <summary>Runs a routine that counts as changing the cells until it ends.</summary>
    internal IEnumerator<Wait> Holding(IEnumerator<Wait> work)
    {
        using var moving = Moving();
        yield return board.Start(work);
    }

    private static IEnumerator<Wait> Delayed(float seconds, Action rule)
    {
        yield return Wait.Seconds(seconds);
        rule();
    }

    private IEnumerator<Wait> Counted(IEnumerator<Wait> work)
    {
        _running++;
        try
        {
            yield return board.Start(work);
        }
        finally
        {
            _running--;
        }
    }

    private IEnumerator<Wait> WhenStill(IEnumerator<Wait> work)
    {
        while (IsMoving)
            yield return Wait.NextFrame;
        yield return board.Start(Holding(work));
    }

    public readonly struct Scope(PendingWork pending) : IDisposable
    {
        public void Dispose() => pending._moving--;
    }
}
