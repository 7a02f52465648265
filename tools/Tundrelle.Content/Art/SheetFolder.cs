namespace Tundrelle.Content.Art;

/// <summary>Reads a sheet's folder: its SVG files and their settings in sheet.txt, where # begins a comment.</summary>
internal sealed class SheetFolder
{
    private readonly string _folder;
    private readonly string _settings;

    public SheetFolder(string folder, SvgVariants variants)
    {
        _folder = folder;
        _settings = Path.Combine(folder, "sheet.txt");
        var lines = ReadLines();
        var files = Directory.GetFiles(folder, "*.svg", SearchOption.AllDirectories).SelectMany(file => Read(file, variants, lines)).ToList();
        Pictures = [.. files.Concat(SecondNames(files, lines)).OrderBy(picture => picture.Id, StringComparer.Ordinal)];
        foreach (var line in lines.Where(line => line.Original is null && !files.Any(file => line.IsAbout(file.Id))))
            Report(line.Number, $"no picture is called {line.Name}");
    }

    public IReadOnlyList<PictureSource> Pictures { get; }

    /// <summary>How many faults were found and reported.</summary>
    public int Faults { get; private set; }

    private List<SheetLine> ReadLines()
    {
        var lines = new List<SheetLine>();
        foreach (var (index, line) in (File.Exists(_settings) ? File.ReadLines(_settings) : []).Index())
        {
            string text = line.Split('#')[0];
            if (string.IsNullOrWhiteSpace(text))
                continue;
            try
            {
                lines.Add(new SheetLine(index + 1, text));
            }
            catch (FormatException fault)
            {
                Report(index + 1, fault.Message);
            }
        }
        return lines;
    }

    private IEnumerable<PictureSource> Read(string file, SvgVariants variants, List<SheetLine> lines)
    {
        string name = Path.ChangeExtension(Path.GetRelativePath(_folder, file), null).Replace('\\', '/');
        foreach (var (id, svg) in variants.Expand(IdOf(name), file))
        {
            var settings = lines.Where(line => line.IsAbout(id)).Aggregate(PictureSettings.Plain, (sum, line) => line.Apply(sum));
            yield return new PictureSource(id, file, svg, settings);
        }
    }

    private IEnumerable<PictureSource> SecondNames(List<PictureSource> files, List<SheetLine> lines)
    {
        foreach (var line in lines.Where(line => line.Original is not null))
        {
            if (files.Find(file => SheetLine.IsCalled(file.Id, line.Original!)) is { } original)
                yield return new PictureSource(IdOf(line.Name), original.Path, original.File, line.Apply(original.Settings));
            else
                Report(line.Number, $"no picture is called {line.Original}");
        }
    }

    /// <summary>A picture without a set of its own belongs to the set with the sheet's name.</summary>
    private string IdOf(string name) => name.Contains('/') ? name : $"{Path.GetFileName(_folder)}/{name}";

    private void Report(int line, string text)
    {
        Fault.Report(_settings, line, text);
        Faults++;
    }
}
