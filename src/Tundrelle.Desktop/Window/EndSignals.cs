using System.Runtime.InteropServices;

namespace Tundrelle.Desktop.Window;

/// <summary>
/// Lets the game save before a logout, a shutdown or Ctrl+C ends it, even if all programs do so at once and the disk is slow. A game that
/// hangs still ends after a while.
/// </summary>
internal sealed class EndSignals : IDisposable
{
    private static readonly TimeSpan s_timeToSave = TimeSpan.FromSeconds(15);

    private readonly PosixSignalRegistration[] _registrations;
    private volatile bool _hasArrived;

    public EndSignals() => _registrations = Array.ConvertAll(
        [PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP], signal => PosixSignalRegistration.Create(signal, Receive));

    public bool HasArrived => _hasArrived;

    public void Dispose() => Array.ForEach(_registrations, static registration => registration.Dispose());

    /// <summary>Runs on a background thread; the system ends the process when it returns.</summary>
    private void Receive(PosixSignalContext context)
    {
        _hasArrived = true;
        Thread.Sleep(s_timeToSave);
    }
}
