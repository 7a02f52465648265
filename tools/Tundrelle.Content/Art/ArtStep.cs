namespace Tundrelle.Content.Art;

/// <summary>
/// Builds the texture sheets: each folder in art/ becomes one sheet. Its sub-folders are sets of pictures; a picture that
/// lies directly in the sheet's folder belongs to the set with the sheet's name.
/// </summary>
internal static class ArtStep
{
    public static int Run(string source, string output)
    {
        string art = Path.Combine(source, "art");
        string built = Path.Combine(output, "art");
        var cache = new DrawingCache(Path.Combine(output + ".cache", "art"));
        int faults = 0;
        var sheets = new List<Sheet>();
        foreach (string folder in Directory.GetDirectories(art).Order(StringComparer.Ordinal))
        {
            var settings = SheetSettings.Read(Path.Combine(folder, "sheet.txt"));
            faults += settings.Faults;
            sheets.Add(new Sheet(Path.GetFileName(folder), PicturesIn(folder, settings)));
        }
        faults += ReportDoubles(sheets);
        if (faults > 0)
            return faults;

        faults = sheets.Sum(sheet => sheet.Build(built, cache));
        cache.Keep(sheets.SelectMany(sheet => sheet.Pictures).Select(picture => picture.Key));
        Output.KeepFolders(built, sheets.Select(sheet => sheet.Name));
        return faults;
    }

    private static List<PictureSource> PicturesIn(string folder, SheetSettings settings) =>
        Directory.GetFiles(folder, "*.svg", SearchOption.AllDirectories)
            .Select(file => (File: file, Id: IdOf(folder, file)))
            .OrderBy(picture => picture.Id, StringComparer.Ordinal)
            .Select(picture => new PictureSource(picture.Id, picture.File, File.ReadAllBytes(picture.File), settings.Of(picture.Id)))
            .ToList();

    private static string IdOf(string sheetFolder, string file)
    {
        string path = Path.ChangeExtension(Path.GetRelativePath(sheetFolder, file), null).Replace('\\', '/');
        return path.Contains('/') ? path : $"{Path.GetFileName(sheetFolder)}/{path}";
    }

    private static int ReportDoubles(List<Sheet> sheets)
    {
        var doubles = sheets.SelectMany(sheet => sheet.Pictures).GroupBy(picture => picture.Id).Where(group => group.Count() > 1).ToList();
        foreach (var same in doubles)
            Fault.Report(same.Last().Path, $"{same.First().Path} is also the picture {same.Key}");
        return doubles.Count;
    }
}
