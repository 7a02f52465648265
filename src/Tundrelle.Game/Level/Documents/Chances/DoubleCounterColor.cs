namespace Tundrelle.Game.Level.Documents;

/// <summary>A colour that can carry a double counter, with its chance and count.</summary>
public sealed record DoubleCounterColor(int Color, int Percent, int Count);
