using System.Globalization;
using SkiaSharp;

namespace Tundrelle.Desktop.Text;

/// <summary>What a mark inside a text changes for the characters it encloses.</summary>
internal readonly record struct TextMark(SKColor? Color, float Size, bool Bold);

/// <summary>A mark and the index in the plain text from which it applies.</summary>
internal readonly record struct TextSpan(int Start, TextMark Mark);

/// <summary>
/// Reads marks such as <c>&lt;color=#ff0500&gt;&lt;size=30&gt;&lt;b&gt;5&lt;/b&gt;&lt;/size&gt;&lt;/color&gt;</c>.
/// Unknown marks stay in the text.
/// </summary>
internal static class TextMarks
{
    private static readonly Dictionary<string, SKColor> s_names = new(StringComparer.OrdinalIgnoreCase)
    {
        ["white"] = SKColors.White,
        ["black"] = SKColors.Black,
        ["red"] = SKColors.Red,
        ["green"] = SKColors.Green,
        ["blue"] = SKColors.Blue,
        ["yellow"] = SKColors.Yellow,
        ["orange"] = SKColors.Orange,
    };

    public static (string Plain, TextSpan[] Spans) Read(string text)
    {
        if (!text.Contains('<'))
            return (text, [new TextSpan(0, default)]);
        var plain = new System.Text.StringBuilder(text.Length);
        var spans = new List<TextSpan> { new(0, default) };
        var open = new Stack<TextMark>();
        open.Push(default);
        for (int at = 0; at < text.Length; at++)
        {
            int end = text[at] == '<' ? text.IndexOf('>', at) : -1;
            if (end < 0 || !Apply(text.AsSpan(at + 1, end - at - 1), open))
            {
                plain.Append(text[at]);
                continue;
            }
            if (spans[^1].Start == plain.Length)
                spans.RemoveAt(spans.Count - 1);
            spans.Add(new TextSpan(plain.Length, open.Peek()));
            at = end;
        }
        return (plain.ToString(), spans.ToArray());
    }

    private static bool Apply(ReadOnlySpan<char> mark, Stack<TextMark> open)
    {
        if (mark is "/color" or "/size" or "/b")
        {
            if (open.Count > 1)
                open.Pop();
            return true;
        }
        var outer = open.Peek();
        if (mark is "b")
            open.Push(outer with { Bold = true });
        else if (mark.StartsWith("size=") && float.TryParse(mark[5..], CultureInfo.InvariantCulture, out float size) && size > 0)
            open.Push(outer with { Size = size });
        else if (mark.StartsWith("color=") && ReadColor(mark[6..]) is { } color)
            open.Push(outer with { Color = color });
        else
            return false;
        return true;
    }

    /// <summary>#rgb, #rrggbb or #rrggbbaa, or a plain name.</summary>
    private static SKColor? ReadColor(ReadOnlySpan<char> text)
    {
        if (text is not ['#', .. var digits])
            return s_names.TryGetValue(text.ToString(), out var named) ? named : null;
        if (digits.Length == 8)
            return uint.TryParse(digits, NumberStyles.HexNumber, null, out uint value) ? new SKColor(value >> 8 | value << 24) : null;
        return SKColor.TryParse(digits, out var color) ? color : null;
    }
}
