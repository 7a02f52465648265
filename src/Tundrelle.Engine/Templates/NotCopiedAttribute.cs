namespace Tundrelle.Engine.Templates;

/// <summary>A property that clones need not copy, as it is another view of one that they do.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class NotCopiedAttribute : Attribute;
