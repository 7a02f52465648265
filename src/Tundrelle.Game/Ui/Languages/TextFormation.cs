namespace Tundrelle.Game.Ui.Languages;

/// <summary>What takes the place of a placeholder such as "###" in a text.</summary>
public readonly record struct TextFormation(string Key, string Value)
{
    public TextFormation(string key, int value) : this(key, value.ToString(System.Globalization.CultureInfo.InvariantCulture)) { }

    /// <summary>Replaces the placeholders in the order given.</summary>
    public static string Apply(string text, ReadOnlySpan<TextFormation> formations)
    {
        foreach (var (key, value) in formations)
            text = text.Replace(key, value, StringComparison.Ordinal);
        return text;
    }
}
