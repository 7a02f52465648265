namespace Tundrelle.Game.Level.Documents;

/// <summary>One outcome of a draw with its chance in percent; <see cref="Unset"/> shares what the others leave of 100.</summary>
public readonly record struct WeightedId(int Id, float Percent)
{
    public const int Unset = -1;
}
