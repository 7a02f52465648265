using System.Diagnostics;
using Tundrelle.Content;
using Tundrelle.Content.Art;
using Tundrelle.Content.HouseAds;
using Tundrelle.Content.Icons;
using Tundrelle.Content.Levels;
using Tundrelle.Content.Sounds;
using Tundrelle.Content.Sounds.Measuring;

const string Usage = """
    usage: Tundrelle.Content SOURCE OUTPUT                          builds the game's content
           Tundrelle.Content preview OUT.png SVG-FILE-OR-FOLDER...  draws pictures side by side
           Tundrelle.Content sounds [WORD...]                       measures the sounds with such names
           Tundrelle.Content licences TEXTS LIST-OF-PACKAGES OUT.txt
    """;

// What designers look at comes from the repository in which this program was built.
string content = Path.Combine(AppContext.BaseDirectory, "../../../../../content");
switch (args)
{
    case ["sounds", .. var words]:
        return SoundReport.Run(content, words) == 0 ? 0 : 1;
    case ["preview", var png, _, ..]:
        return DrawPreview(png, args[2..]);
    case ["licences", var texts, var packages, var file]:
        return Licences.Run(file, texts, File.ReadAllLines(packages)) == 0 ? 0 : 1;
    case [not "preview", _]:
        return Build(args[0], args[1]);
    default:
        Console.Error.WriteLine(Usage);
        return 2;
}

int DrawPreview(string png, string[] pictures)
{
    try
    {
        return Preview.Run(content, png, pictures) == 0 ? 0 : 1;
    }
    catch (Exception error) when (error is IOException or UnauthorizedAccessException)
    {
        Console.Error.WriteLine(error.Message);
        return 2;
    }
}

static int Build(string source, string output)
{
    source = Path.TrimEndingDirectorySeparator(Path.GetFullPath(source));
    output = Path.TrimEndingDirectorySeparator(Path.GetFullPath(output));

    // Each step builds one kind of content and returns the number of faults it found. Sounds need the most memory, so they come
    // before the pictures, which do not free all of theirs.
    Func<string, string, int>[] steps =
    [
        SoundStep.Run,
        ArtStep.Run,
        HouseAdStep.Run,
        CopyStep.Run,
        LevelStep.Run,
        IconStep.Run,
    ];
    int faults = steps.Sum(step => step(source, output));
    WarnOfMemory(source);
    return faults == 0 ? 0 : 1;
}

// The build shows this as its own warning, which .ci/run treats as an error.
static void WarnOfMemory(string source)
{
    const int mostMegabytes = 1500; // laptops with 8 GB build the game too, beside an editor and a browser
    using var self = Process.GetCurrentProcess();
    if (self.PeakWorkingSet64 >> 20 is > mostMegabytes and var megabytes)
        Fault.Warn(source, $"building the content took {megabytes} MB of memory, more than {mostMegabytes}");
}
