namespace Tundrelle.Content.Art;

/// <summary>Reads a sheet's folder: its SVG files, and in sheet.txt what they do not say themselves. # begins a remark there.</summary>
internal sealed class SheetFolder
{
    private readonly string _folder;
    private readonly string _settings;

    public SheetFolder(string folder)
    {
        _folder = folder;
        _settings = Path.Combine(folder, "sheet.txt");
        var lines = ReadLines();
        var files = Directory.GetFiles(folder, "*.svg", SearchOption.AllDirectories).Select(file => Read(file, lines)).ToList();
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

    private PictureSource Read(string file, List<SheetLine> lines)
    {
        string id = IdOf(Path.ChangeExtension(Path.GetRelativePath(_folder, file), null).Replace('\\', '/'));
        var settings = lines.Where(line => line.IsAbout(id)).Aggregate(PictureSettings.Plain, (sum, line) => line.Apply(sum));
        return new PictureSource(id, file, File.ReadAllBytes(file), settings);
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
