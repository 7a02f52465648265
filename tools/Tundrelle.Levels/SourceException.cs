namespace Tundrelle.Levels;

/// <summary>A fault in a layout, a table of lines or another source of the levels.</summary>
public sealed class SourceException(SourceLine source, string problem) : FormatException($"{source.File}({source.Number}): {problem}")
{
    public SourceLine Line => source;

    public string Problem => problem;
}
