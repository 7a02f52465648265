namespace Tundrelle.Content.Sounds;

/// <summary>A line of a description, without its comment.</summary>
internal sealed record SourceLine(string File, int Number, string[] Words, bool IsIndented)
{
    public static IEnumerable<SourceLine> ReadAll(string file)
    {
        int number = 0;
        foreach (string text in System.IO.File.ReadLines(file))
        {
            number++;
            // Only a lone "#" begins a comment: "D/F# G" has none.
            string[] words = [.. text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).TakeWhile(static word => word != "#")];
            if (words.Length == 0)
                continue;
            yield return new SourceLine(file, number, words, char.IsWhiteSpace(text[0]));
        }
    }

    public string Text => string.Join(' ', Words);

    public void Report(string text) => Fault.Report(File, Number, text);
}
