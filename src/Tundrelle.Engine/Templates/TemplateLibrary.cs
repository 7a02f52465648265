using System.Collections.Concurrent;
using System.Reflection;
using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Sounds;

namespace Tundrelle.Engine.Templates;

/// <summary>All templates that ship with the game, by path without extension and whatever the case. Shared by all worlds.</summary>
public sealed class TemplateLibrary
{
    private const string StylesFile = "styles.xml";

    private readonly Dictionary<string, TemplateFile> _files = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, Type> _components = new(StringComparer.Ordinal);
    private readonly ConcurrentDictionary<string, Blueprint> _read = new(StringComparer.OrdinalIgnoreCase);
    private readonly Lock _reading = new();
    private readonly TextStyles _styles = new();

    /// <param name="folder">Holds the XML files and styles.xml.</param>
    /// <param name="pictures">The pictures that templates may use.</param>
    /// <param name="sounds">The sounds that templates may use.</param>
    /// <param name="clips">The clips that templates may use.</param>
    /// <param name="code">The assemblies searched for components, besides the engine.</param>
    public TemplateLibrary(string folder, PictureIndex pictures, SoundIndex sounds, ClipLibrary clips,
        params IEnumerable<Assembly> code)
    {
        Values = new ContentValues(pictures, sounds, clips, _styles);
        foreach (var type in code.Prepend(typeof(Component).Assembly).Distinct().SelectMany(static a => a.GetTypes()))
        {
            if (type is { IsAbstract: false, IsGenericType: false } && type.IsSubclassOf(typeof(Component))
                && type.GetConstructor(Type.EmptyTypes) is not null)
            {
                _components[type.Name] = type;
            }
        }
        if (!Directory.Exists(folder))
            return;
        string styles = Path.Combine(folder, StylesFile);
        if (File.Exists(styles))
            _styles.Read(styles);
        foreach (string file in Directory.EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            if (file == styles)
                continue;
            foreach (var template in TemplateFile.In(folder, file))
                _files.TryAdd(template.Path, template);
        }
    }

    public static TemplateLibrary Empty { get; } = new("", PictureIndex.Empty, SoundIndex.Empty, ClipLibrary.Empty);

    public IEnumerable<string> Paths => _files.Keys;

    /// <summary>Errors in styles.xml.</summary>
    public IReadOnlyList<ContentFault> StyleFaults => _styles.Faults;

    /// <summary>The component classes that templates may name.</summary>
    public IReadOnlyCollection<Type> Components => _components.Values;

    /// <summary>A colour by its name in templates, such as "candy3.glow".</summary>
    public Tint ColorOf(string name) => _styles.Colors.Find(name);

    internal ContentValues Values { get; }

    public bool Has(string path) => _files.ContainsKey(path);

    /// <summary>The template at that path, or null when there is none.</summary>
    public Blueprint? Find(string path)
    {
        if (_read.TryGetValue(path, out var known))
            return known;
        if (!_files.TryGetValue(path, out var file))
            return null;
        lock (_reading)
            return _read.GetOrAdd(path, _ => new TemplateReader(this).Read(file));
    }

    internal TemplateFile? FileOf(string path) => _files.GetValueOrDefault(path);

    internal Type? ComponentCalled(string name) => _components.GetValueOrDefault(name);
}
