using System.Globalization;
using System.Numerics;
using Tundrelle.Engine.Templates;
using Tundrelle.Engine.Tweens;

namespace Tundrelle.Engine.Animation;

/// <summary>
/// Parses the keys of a property, as in "0 1, 0.4 1.2 OutBack, 0.6 1": a time, a value and an optional easing for each.
/// </summary>
internal static class KeyText
{
    public static ClipProperty PropertyOf(string name)
        => Enum.TryParse(name, ignoreCase: true, out ClipProperty property) ? property
            : throw new FormatException($"'{name}' should be one of {string.Join(", ", Enum.GetNames<ClipProperty>()).ToLowerInvariant()}");

    /// <param name="parts">The character's parts, if a character is animated; a part's name can stand for its drawing order.</param>
    public static ClipKey[] Read(ClipProperty property, string text, Ease usual, CharacterParts? parts)
    {
        var keys = text.Split(',').Select(key => ReadKey(property, key.Trim(), usual, parts)).ToArray();
        for (int i = 1; i < keys.Length; i++)
        {
            if (keys[i].Time < keys[i - 1].Time)
                throw new FormatException($"the key at {keys[i].Time} comes after the one at {keys[i - 1].Time}");
        }
        return keys;
    }

    private static ClipKey ReadKey(ClipProperty property, string text, Ease ease, CharacterParts? parts)
    {
        int blank = text.IndexOf(' ');
        if (blank < 0 || !float.TryParse(text[..blank], CultureInfo.InvariantCulture, out float time))
            throw new FormatException($"'{text}' should be a time and a value");
        string value = text[(blank + 1)..].Trim();
        if (property == ClipProperty.Picture)
            return new ClipKey(time, default, value, ease);
        if (property == ClipProperty.Order && parts?.IndexOf(value) is { } index and >= 0)
            return new ClipKey(time, new Vector4(index - 0.5f), "", ease);
        int last = value.LastIndexOf(' ');
        if (last >= 0 && char.IsLetter(value[last + 1]))
        {
            ease = (Ease)ValueText.Read(typeof(Ease), value[(last + 1)..]);
            value = value[..last];
        }
        return new ClipKey(time, ReadValue(property, value), "", ease);
    }

    private static Vector4 ReadValue(ClipProperty property, string text)
    {
        if (property == ClipProperty.Color)
            return Tint.Parse(text).AsVector();
        if (property == ClipProperty.Active)
            return new Vector4((bool)ValueText.Read(typeof(bool), text) ? 1 : 0);
        return (property, ValueText.Numbers(text)) switch
        {
            (ClipProperty.Turn or ClipProperty.Alpha or ClipProperty.Order, [var number]) => new Vector4(number),
            (ClipProperty.Scale, [var all]) => new Vector4(all, all, 1, 0),
            (ClipProperty.Scale, [var x, var y]) => new Vector4(x, y, 1, 0),
            (ClipProperty.Place, [var x, var y]) => new Vector4(x, y, 0, 0),
            _ => throw new FormatException($"'{text}' has the wrong number of parts"),
        };
    }
}
