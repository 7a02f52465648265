namespace Tundrelle.Engine.Diagnostics;

/// <summary>A world's log, for developers. No game logic depends on it.</summary>
public sealed class GameLog
{
    /// <summary>Where lines go; the standard error stream unless a program or a test says otherwise.</summary>
    public Action<string> Sink { get; set; } = Console.Error.WriteLine;

    /// <summary>The number of errors logged, for tests.</summary>
    public int ErrorCount { get; private set; }

    public void Warn(string text) => Sink("warning: " + text);

    public void Error(string place, Exception error) => Error($"{place}: {error}");

    public void Error(string text)
    {
        ErrorCount++;
        Sink("error: " + text);
    }
}
