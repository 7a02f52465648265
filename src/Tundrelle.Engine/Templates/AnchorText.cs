using System.Numerics;

namespace Tundrelle.Engine.Templates;

/// <summary>Reads anchors and pivots: words for the usual ones ("top left", "fill", "fill bottom") or numbers.</summary>
internal static class AnchorText
{
    private const string Wanted = "left, centre, right, top, middle, bottom, fill or a pair of these, or 2 or 4 numbers";

    public static (Vector2 Min, Vector2 Max) Read(string text)
    {
        if (text.Length > 0 && (char.IsDigit(text[0]) || text[0] is '-' or '.'))
        {
            return ValueText.Numbers(text) switch
            {
                [var x, var y] => (new(x, y), new(x, y)),
                [var left, var bottom, var right, var top] => (new(left, bottom), new(right, top)),
                _ => throw new FormatException($"'{text}' should be {Wanted}"),
            };
        }
        return ReadWords(text);
    }

    /// <summary>"fill" stretches along each axis that no other word sets.</summary>
    private static (Vector2, Vector2) ReadWords(string text)
    {
        float? x = null;
        float? y = null;
        bool fills = false;
        foreach (string word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            switch (word)
            {
                case "left": x = 0; break;
                case "centre": x = 0.5f; break;
                case "right": x = 1; break;
                case "bottom": y = 0; break;
                case "middle": y = 0.5f; break;
                case "top": y = 1; break;
                case "fill": fills = true; break;
                default: throw new FormatException($"'{text}' should be {Wanted}");
            }
        }
        return fills
            ? (new(x ?? 0, y ?? 0), new(x ?? 1, y ?? 1))
            : (new(x ?? 0.5f, y ?? 0.5f), new(x ?? 0.5f, y ?? 0.5f));
    }
}
