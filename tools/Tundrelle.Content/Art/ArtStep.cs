using Tundrelle.Content.Videos;

namespace Tundrelle.Content.Art;

/// <summary>
/// Builds the sheets of pictures: each folder in art/ becomes one sheet. Its sub-folders are sets of pictures; a picture that
/// lies directly in the sheet's folder belongs to the set with the sheet's name. Then the videos are composed from those pictures.
/// </summary>
internal static class ArtStep
{
    public static int Run(string source, string output)
    {
        var variants = new SvgVariants(source);
        var folders = Directory.GetDirectories(Path.Combine(source, "art")).Order(StringComparer.Ordinal)
            .ToDictionary(folder => Path.GetFileName(folder), folder => new SheetFolder(folder, variants));
        var pictures = folders.Values.SelectMany(folder => folder.Pictures).ToList();
        int faults = folders.Values.Sum(folder => folder.Faults) + ReportDoubles(pictures);

        string built = Path.Combine(output, "art");
        var cache = new DrawingCache(Path.Combine(output + ".cache", "art"));
        foreach (var (name, folder) in folders)
            faults += new Sheet(Path.Combine(built, name), folder.Pictures).Build(cache);
        if (faults == 0)
            faults += VideoStep.Run(source, output, pictures.ToDictionary(picture => picture.Id), cache);
        cache.Keep(pictures.Select(picture => picture.Key));
        Output.KeepFolders(built, folders.Keys);
        return faults;
    }

    private static int ReportDoubles(List<PictureSource> pictures)
    {
        var doubles = pictures.GroupBy(picture => picture.Id).Where(group => group.Count() > 1).ToList();
        foreach (var same in doubles)
            Fault.Report(same.Last().Path, $"{same.First().Path} is also called {same.Key}");
        return doubles.Count;
    }
}
