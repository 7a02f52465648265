namespace Tundrelle.Engine.Binding;

public enum ContentKind
{
    /// <summary>A template's path.</summary>
    Template,

    /// <summary>A picture's name or set and name.</summary>
    Picture,

    Sound,

    /// <summary>An id of the text tables.</summary>
    Text,

    /// <summary>The id of an authored tween.</summary>
    Tween,

    /// <summary>A clip's sheet and name.</summary>
    Clip,
}

/// <summary>
/// The text given here names a piece of content. The content check looks whether what code and templates give does exist.
/// </summary>
/// <param name="kind">What is named.</param>
/// <param name="folder">Stands before the name when it is a part of a path.</param>
[AttributeUsage(AttributeTargets.Parameter | AttributeTargets.Property)]
public sealed class NamesContentAttribute(ContentKind kind, string folder = "") : Attribute
{
    public ContentKind Kind { get; } = kind;

    public string Folder { get; } = folder;
}
