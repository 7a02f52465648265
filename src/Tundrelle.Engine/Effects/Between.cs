using Tundrelle.Engine.Templates;

namespace Tundrelle.Engine.Effects;

/// <summary>A range to draw random numbers from, written "0.2 0.5". A single number is a constant.</summary>
public readonly record struct Between(float Low, float High)
{
    public static implicit operator Between(float always) => new(always, always);

    public float Draw(Chance chance) => Low == High ? Low : chance.Range(Low, High);

    public static Between Parse(string text) => ValueText.Numbers(text) switch
    {
        [var always] => always,
        [var low, var high] => new Between(low, high),
        _ => throw new FormatException($"'{text}' should be one number or two with a blank between them"),
    };

    public override string ToString() => Low == High ? $"{Low}" : $"{Low} {High}";
}
