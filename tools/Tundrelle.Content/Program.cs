using Tundrelle.Content;
using Tundrelle.Content.Art;
using Tundrelle.Content.Sounds;

if (args is not [var source, var output])
{
    Console.Error.WriteLine("usage: Tundrelle.Content SOURCE OUTPUT");
    return 2;
}

source = Path.TrimEndingDirectorySeparator(Path.GetFullPath(source));
output = Path.TrimEndingDirectorySeparator(Path.GetFullPath(output));
using var turn = BuildLock.Take(output + ".lock");

// Each step builds one kind of content and returns the number of faults it found.
Func<string, string, int>[] steps =
[
    ArtStep.Run,
    CopyStep.Run,
    SoundStep.Run,
];
int faults = steps.Sum(step => step(source, output));
return faults == 0 ? 0 : 1;
