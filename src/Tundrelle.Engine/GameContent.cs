using System.Reflection;
using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Sounds;
using Tundrelle.Engine.Storage;
using Tundrelle.Engine.Templates;

namespace Tundrelle.Engine;

/// <summary>Everything that ships with the game; read-only and shared by all worlds.</summary>
public sealed record GameContent
{
    public static GameContent Empty { get; } = new();

    /// <summary>Templates, levels, texts and data files by path.</summary>
    public ResourceLibrary Files { get; init; } = ResourceLibrary.Empty;

    public PictureIndex Pictures { get; init; } = PictureIndex.Empty;

    public SoundIndex Sounds { get; init; } = SoundIndex.Empty;

    public ClipLibrary Clips { get; init; } = ClipLibrary.Empty;

    public TemplateLibrary Templates { get; init; } = TemplateLibrary.Empty;

    /// <summary>Reads the built content of a game.</summary>
    /// <param name="folder">The content folder beside the program (<see cref="ContentRoot.Folder"/>).</param>
    /// <param name="code">The assemblies searched for components, besides the engine.</param>
    public static GameContent Load(string folder, params IEnumerable<Assembly> code)
    {
        string[] built = ["art", "sounds", "fonts"];
        var content = new GameContent
        {
            Files = new ResourceLibrary(Directory.GetDirectories(folder).Where(f => !built.Contains(Path.GetFileName(f))).Order()),
            Pictures = PictureIndex.Read(Path.Combine(folder, "art")),
            Sounds = SoundIndex.Load(Path.Combine(folder, "sounds", "index.tsv")),
            Clips = new ClipLibrary(Path.Combine(folder, "clips")),
        };
        return content with { Templates = new TemplateLibrary(Path.Combine(folder, "templates"), content.Pictures, content.Sounds, content.Clips, code) };
    }
}
