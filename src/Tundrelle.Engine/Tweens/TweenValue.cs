using System.Numerics;
using Tundrelle.Engine.Templates;

namespace Tundrelle.Engine.Tweens;

/// <summary>The start or end of an authored tween: up to four numbers, or a colour. Omitted components keep their value.</summary>
public readonly record struct TweenValue(Vector4 Numbers, int Count)
{
    public static implicit operator TweenValue(float number) => new(new Vector4(number, 0, 0, 0), 1);

    public static implicit operator TweenValue(Vector2 vector) => new(new Vector4(vector, 0, 0), 2);

    public static implicit operator TweenValue(Vector3 vector) => new(new Vector4(vector, 0), 3);

    public static implicit operator TweenValue(Tint color) => new(color.AsVector(), 4);

    public static TweenValue Parse(string text)
    {
        if (text.StartsWith('#'))
            return Tint.Parse(text);
        return ValueText.Numbers(text) switch
        {
            [var x] => x,
            [var x, var y] => new Vector2(x, y),
            [var x, var y, var z] => new Vector3(x, y, z),
            _ => throw new FormatException($"'{text}' should be 1 to 3 numbers or a colour"),
        };
    }

    /// <summary>The full value for a kind of tween, with omitted components taken from the current one.</summary>
    internal Vector4 Over(Vector4 present, TweenKind kind) => (kind, Count) switch
    {
        (TweenKind.Scale, 1) => new Vector4(Numbers.X, Numbers.X, Numbers.X, 0),
        (TweenKind.Turn, 1) => present with { Z = Numbers.X },
        (_, 1) => present with { X = Numbers.X },
        (_, 2) => present with { X = Numbers.X, Y = Numbers.Y },
        (_, 3) => Numbers with { W = present.W },
        _ => Numbers,
    };
}
