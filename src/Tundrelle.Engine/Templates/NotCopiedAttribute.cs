namespace Tundrelle.Engine.Templates;

/// <summary>Marks a property that clones skip because it is derived from others.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class NotCopiedAttribute : Attribute;
