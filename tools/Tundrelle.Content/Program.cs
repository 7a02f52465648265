using Tundrelle.Content;
using Tundrelle.Content.Art;
using Tundrelle.Content.HouseAds;
using Tundrelle.Content.Icons;
using Tundrelle.Content.Levels;
using Tundrelle.Content.Sounds;
using Tundrelle.Content.Sounds.Measuring;

// What designers look at comes from the repository in which this program was built.
string content = Path.Combine(AppContext.BaseDirectory, "../../../../../content");
if (args is ["sounds", .. var words])
    return SoundReport.Run(content, words) == 0 ? 0 : 1;

if (args is ["preview", var png, _, ..])
{
    try
    {
        return Preview.Run(content, png, args[2..]) == 0 ? 0 : 1;
    }
    catch (Exception error) when (error is IOException or UnauthorizedAccessException)
    {
        Console.Error.WriteLine(error.Message);
        return 2;
    }
}

if (args is ["licences", var texts, var list, var gathered])
    return Licences.Run(gathered, texts, File.ReadAllLines(list)) == 0 ? 0 : 1;

if (args is ["preview", ..] || args is not [var source, var output])
{
    Console.Error.WriteLine("usage: Tundrelle.Content SOURCE OUTPUT\n       Tundrelle.Content preview OUT.png SVG-FILE-OR-FOLDER...\n       Tundrelle.Content sounds [WORD...]\n       Tundrelle.Content licences TEXTS LIST-OF-PACKAGES OUT.txt");
    return 2;
}

source = Path.TrimEndingDirectorySeparator(Path.GetFullPath(source));
output = Path.TrimEndingDirectorySeparator(Path.GetFullPath(output));
using var turn = BuildLock.Take(output + ".lock");

// Each step builds one kind of content and returns the number of faults it found.
Func<string, string, int>[] steps =
[
    ArtStep.Run,
    HouseAdStep.Run,
    CopyStep.Run,
    LevelStep.Run,
    SoundStep.Run,
    IconStep.Run,
];
int faults = steps.Sum(step => step(source, output));
return faults == 0 ? 0 : 1;
