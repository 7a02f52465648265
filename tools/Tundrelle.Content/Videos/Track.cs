using System.Globalization;
using System.Numerics;

namespace Tundrelle.Content.Videos;

/// <summary>A value over time: a constant such as "40 20", or keys such as "0: 0, 0.4: 1 back". One number counts for both axes.</summary>
internal sealed class Track
{
    private static readonly Dictionary<string, Func<float, float>> s_easings = new()
    {
        ["smooth"] = static t => t * t * (3 - 2 * t),
        ["linear"] = static t => t,
        ["in"] = static t => t * t,
        ["out"] = static t => t * (2 - t),
        ["back"] = static t => 1 + (t - 1) * (t - 1) * (2.7f * (t - 1) + 1.7f),
    };

    private readonly Key[] _keys;

    /// <param name="Easing">Shapes the change from the key before.</param>
    private readonly record struct Key(float Time, Vector2 Value, Func<float, float> Easing);

    /// <exception cref="FormatException" />
    public Track(string text)
    {
        _keys = [.. text.Split(',').Select(ReadKey)];
        if (_keys.Zip(_keys.Skip(1)).Any(static pair => pair.Second.Time < pair.First.Time))
            throw new FormatException($"the keys of '{text}' are not in order of time");
    }

    public Vector2 At(float time)
    {
        int next = Array.FindIndex(_keys, key => key.Time > time);
        if (next <= 0)
            return _keys[next == 0 ? 0 : ^1].Value;
        var (from, to) = (_keys[next - 1], _keys[next]);
        return Vector2.Lerp(from.Value, to.Value, to.Easing((time - from.Time) / (to.Time - from.Time)));
    }

    public static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    private static Key ReadKey(string text)
    {
        var (time, value) = text.Split(':') is [var before, var after] ? (Number(before), after) : (0, text);
        string[] words = value.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var easing = s_easings["smooth"];
        if (words is [.., var last] && s_easings.TryGetValue(last, out var named))
            (easing, words) = (named, words[..^1]);
        return words.Length is 1 or 2
            ? new Key(time, new Vector2(Number(words[0]), Number(words[^1])), easing)
            : throw new FormatException($"'{text.Trim()}' should have one or two numbers");
    }
}
