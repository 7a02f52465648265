namespace Tundrelle.Engine.Templates;

/// <summary>An XML file that makes one template, or one of several that differ in a number or word of their names.</summary>
/// <param name="Path">The template's path without extension.</param>
/// <param name="File">Where the file lies.</param>
/// <param name="Choice">The value of {n} in this template, or null.</param>
internal sealed record TemplateFile(string Path, string File, string? Choice)
{
    public string Name => Path[(Path.LastIndexOf('/') + 1)..];

    /// <summary>"Candy_{1-7}" makes seven templates, "Light_{red,blue}" two.</summary>
    public static IEnumerable<TemplateFile> In(string folder, string file)
    {
        string path = System.IO.Path.ChangeExtension(System.IO.Path.GetRelativePath(folder, file), null).Replace('\\', '/');
        int open = path.IndexOf('{');
        int close = path.IndexOf('}');
        if (open < 0 || close < open)
            return [new TemplateFile(path, file, null)];
        return Choices(path[(open + 1)..close])
            .Select(choice => new TemplateFile(path[..open] + choice + path[(close + 1)..], file, choice));
    }

    /// <summary>The words of "1-7" or "red,blue".</summary>
    public static IEnumerable<string> Choices(string text)
    {
        if (text.Split('-') is [var first, var last] && int.TryParse(first, out int from) && int.TryParse(last, out int to))
            return Enumerable.Range(from, Math.Max(0, to - from + 1)).Select(static number => number.ToString());
        return text.Split(',', StringSplitOptions.TrimEntries);
    }
}
