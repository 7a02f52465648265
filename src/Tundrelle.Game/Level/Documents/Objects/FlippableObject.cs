namespace Tundrelle.Game.Level.Documents;

/// <summary>An object whose picture can be mirrored.</summary>
public readonly record struct FlippableObject(Placement Place, bool IsFlipped);
