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

    /// <summary>A node of a template, or a path of nodes "a/b/c".</summary>
    Node,
}

/// <summary>
/// Marks a string that names content, so that the content check can verify the names used in code and templates.
/// </summary>
/// <param name="kind">What is named.</param>
/// <param name="folder">The prefix that makes the name a full path.</param>
[AttributeUsage(AttributeTargets.Parameter | AttributeTargets.Property | AttributeTargets.ReturnValue)]
public sealed class NamesContentAttribute(ContentKind kind, string folder = "") : Attribute
{
    public ContentKind Kind { get; } = kind;

    public string Folder { get; } = folder;
}
