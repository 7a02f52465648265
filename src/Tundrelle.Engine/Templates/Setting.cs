using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Templates;

/// <summary>The value that a template gives a property, with its file and line.</summary>
public abstract class Setting(string property, object? value, string file, int line)
{
    public string Property { get; } = property;

    /// <summary>The value, or null when it is made for each object (references to nodes and lists).</summary>
    public object? Value { get; } = value;

    public string File { get; } = file;

    public int Line { get; } = line;

    /// <summary>Can be applied only after all objects of the template exist.</summary>
    internal virtual bool NeedsNodes => false;

    internal abstract void Apply(Component target, SceneObject[] nodes);
}
