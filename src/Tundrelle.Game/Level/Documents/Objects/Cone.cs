namespace Tundrelle.Game.Level.Documents;

/// <summary>A decorative cone.</summary>
/// <param name="Variation">The look, 1 to 4.</param>
public readonly record struct Cone(Placement Place, ObjectSize Variation);
