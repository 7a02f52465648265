namespace Tundrelle.Game.Level.Documents;

/// <summary>One outcome of a draw with its chance in percent. Outcomes with <see cref="Unset"/> share the remainder of 100.</summary>
public readonly record struct WeightedId(int Id, float Percent)
{
    public const int Unset = -1;
}
