namespace Tundrelle.Engine.Diagnostics;

/// <summary>What a world has to report: lines for the people who run it. Nothing in the game depends on it.</summary>
public sealed class GameLog
{
    /// <summary>Where lines go; the standard error stream unless a program or a test says otherwise.</summary>
    public Action<string> Sink { get; set; } = Console.Error.WriteLine;

    /// <summary>How many errors were reported; a test run that expects none looks here.</summary>
    public int ErrorCount { get; private set; }

    public void Warn(string text) => Sink("warning: " + text);

    public void Error(string place, Exception error) => Error($"{place}: {error}");

    public void Error(string text)
    {
        ErrorCount++;
        Sink("error: " + text);
    }
}
