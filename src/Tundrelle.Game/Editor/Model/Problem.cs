using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Model;

public enum Severity
{
    /// <summary>The level cannot be saved.</summary>
    Error,

    /// <summary>A list of chances is left out of the file; saving raises the probability warning.</summary>
    Probability,

    /// <summary>The level is saved, but perhaps not as it was meant.</summary>
    Warning,
}

/// <summary>Something that is wrong with the level being edited.</summary>
public sealed record Problem(Severity Severity, string Text)
{
    /// <summary>The title of the window that mends it. The window that reports a problem need not set it.</summary>
    public string? Window { get; init; }

    /// <summary>Takes out what is at fault, where no control can reach it.</summary>
    public Func<LevelDocument, LevelDocument>? Remove { get; init; }
}

/// <summary>The text of a field as it was typed.</summary>
/// <param name="Basis">The level's value after the text was typed. The text is dropped when that changes.</param>
/// <param name="Fault">Why the text does not parse; null when it does.</param>
public sealed record TypedText(string Text, string Basis, string? Fault, string Window, string Label);
