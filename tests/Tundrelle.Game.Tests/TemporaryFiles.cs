using Tundrelle.Engine.Storage;

namespace Tundrelle.Game.Tests;

/// <summary>A folder of files that a test's game ships with; deleted after the test.</summary>
internal sealed class TemporaryFiles : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("tundrelle").FullName;

    public TemporaryFiles(params (string Path, string Text)[] files)
    {
        foreach (var (path, text) in files)
        {
            string file = Path.Combine(_folder, path);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, text);
        }
        Library = new ResourceLibrary(_folder);
    }

    public ResourceLibrary Library { get; }

    public void Dispose() => Directory.Delete(_folder, recursive: true);
}
