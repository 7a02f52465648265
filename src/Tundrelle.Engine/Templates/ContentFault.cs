namespace Tundrelle.Engine.Templates;

/// <summary>Something wrong in a content file, with its place.</summary>
public sealed record ContentFault(string File, int Line, string Text)
{
    public override string ToString() => $"{File}({Line}): error: {Text}";
}
