using System.Globalization;

namespace Tundrelle.Levels;

/// <summary>A line of a source file without its comment, which begins with two slashes.</summary>
public sealed record SourceLine(string File, int Number, string Text)
{
    public string[] Words => Text.Split([' ', '\t'], StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Its statements, separated by semicolons.</summary>
    public IEnumerable<SourceLine> Statements
        => Text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(text => this with { Text = text });

    /// <summary>The lines of a text that are not blank.</summary>
    public static IEnumerable<SourceLine> Of(string text, string file) => text.Split('\n')
        .Select((line, index) => new SourceLine(file, index + 1, line.Split("//")[0].Trim()))
        .Where(static line => line.Text.Length > 0);

    public SourceException Fault(string problem) => new(this, problem);

    public int ToNumber(string word, int least = 0, int most = int.MaxValue)
    {
        if (!int.TryParse(word, CultureInfo.InvariantCulture, out int number))
            throw Fault($"'{word}' is not a whole number");
        return number >= least && number <= most ? number : throw Fault(number < least ? $"{number} is below {least}" : $"{number} is above {most}");
    }
}
