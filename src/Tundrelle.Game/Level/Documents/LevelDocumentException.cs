namespace Tundrelle.Game.Level.Documents;

/// <summary>Says why a file is not a level, and where to look.</summary>
/// <param name="file">The file's name, as the caller knows it.</param>
/// <param name="element">The element at fault; empty when the fault concerns the whole document.</param>
/// <param name="line">The line of the fault, from 1; 0 when the document has no lines to point at.</param>
/// <param name="column">The column of the fault, from 1.</param>
/// <param name="problem">What is wrong, in a few words.</param>
public sealed class LevelDocumentException(
    string file, string element, int line, int column, string problem, Exception? cause = null)
    : Exception($"{file}{(line > 0 ? $"({line},{column})" : "")}: {(element.Length > 0 ? element + ": " : "")}{problem}", cause)
{
    public string File { get; } = file;
    public string Element { get; } = element;
    public int Line { get; } = line;
    public int Column { get; } = column;
    public string Problem { get; } = problem;
}
