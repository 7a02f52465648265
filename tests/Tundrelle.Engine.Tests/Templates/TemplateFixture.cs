using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Sounds;
using Tundrelle.Engine.Templates;

namespace Tundrelle.Engine.Tests.Templates;

/// <summary>A folder of templates written by the test, and a world that knows them.</summary>
public sealed class TemplateFixture : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("templates").FullName;

    public World World => field ??= new World(new WorldOptions { Content = new GameContent { Templates = Library } });

    public TemplateLibrary Library
        => field ??= new TemplateLibrary(_folder, PictureIndex.Empty, SoundIndex.Empty, ClipLibrary.Empty, typeof(TemplateFixture).Assembly);

    public TemplateFixture Write(string path, string xml)
    {
        string file = Path.Combine(_folder, path + ".xml");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, xml);
        return this;
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);
}
