using System.Globalization;

namespace Tundrelle.Engine.Ui.Controls;

/// <summary>The text of a field and its caret. Positions count letters (grapheme clusters), so no edit splits one.</summary>
internal sealed class EditedText
{
    public string Text { get; private set; } = "";

    public string[] Letters { get; private set; } = [];

    /// <summary>The number of letters before the caret.</summary>
    public int Caret { get; set => field = Math.Clamp(value, 0, Letters.Length); }

    /// <summary>Replaces the whole text and puts the caret at its end.</summary>
    public void Set(string text) => Replace(0, Letters.Length, text);

    /// <summary>Inserts as many whole letters as fit. Control characters are dropped; in a single line, line breaks become blanks.</summary>
    /// <param name="limit">The greatest length of the whole text, in UTF-16 units.</param>
    public void Insert(string text, int limit, bool isMultiline)
    {
        text = text.ReplaceLineEndings("\n").Replace('\t', ' ');
        if (!isMultiline)
            text = text.Trim('\n').Replace('\n', ' ');
        text = string.Concat(text.Where(static character => character == '\n' || !char.IsControl(character)));
        int length = 0;
        while (length < text.Length)
        {
            int next = length + StringInfo.GetNextTextElementLength(text, length);
            if (Text.Length + next > limit)
                break;
            length = next;
        }
        Replace(Caret, Caret, text[..length]);
    }

    /// <summary>Removes the letter at a position, if there is one.</summary>
    public void Remove(int position)
    {
        if (position >= 0 && position < Letters.Length)
            Replace(position, position + 1, "");
    }

    private void Replace(int from, int to, string text)
    {
        string head = string.Concat(Letters[..from]) + text;
        Text = head + string.Concat(Letters[to..]);
        int[] starts = [.. StringInfo.ParseCombiningCharacters(Text), Text.Length];
        Letters = [.. starts.Zip(starts.Skip(1), (start, end) => Text[start..end])];
        Caret = starts.Count(start => start < head.Length);
    }
}
