using Tundrelle.Engine.Text;

namespace Tundrelle.Engine.Ui.Controls;

/// <summary>Measures the letters of a text field in the font of its label and breaks them into lines. Positions count letters.</summary>
internal sealed class FieldLayout
{
    /// <summary>No letter is narrower than this share of the letter size. Bounds how much text is measured for one line.</summary>
    private const float NarrowestLetter = 0.15f;

    private readonly Label _label;
    private readonly string[] _letters;
    private readonly float _width;
    private readonly List<int> _lineStarts = [0];

    public FieldLayout(Label label, string[] letters, bool wraps)
    {
        (_label, _letters, _width) = (label, letters, label.Object.Rect!.Size.X);
        LineHeight = label.World.Options.TextMeasure.Measure("x", label.Style, label.LetterSize, 0).Y;
        while (wraps && NextLine(_lineStarts[^1]) is { } next)
            _lineStarts.Add(next);
    }

    public float LineHeight { get; }

    public int LineCount => _lineStarts.Count;

    private int MostLetters => (int)(Math.Max(_width, 0) / (_label.LetterSize * NarrowestLetter)) + 1;

    public int LineOf(int position) => _lineStarts.FindLastIndex(start => start <= position);

    public int StartOf(int line) => _lineStarts[line];

    /// <summary>The last caret position in a line; the one after it is the start of the next line.</summary>
    public int EndOf(int line) => line + 1 < LineCount ? _lineStarts[line + 1] - 1 : _letters.Length;

    /// <summary>The letters of a line as the label's text.</summary>
    public string TextOf(int line) => Text(StartOf(line), Math.Min(EndOf(line) + 1, _letters.Length)).TrimEnd('\n');

    public string Text(int from, int to) => Label.Literal(string.Concat(_letters[from..to]));

    /// <summary>The closing zero-width space makes trailing blanks count.</summary>
    public float Width(int from, int to)
        => _label.World.Options.TextMeasure.Measure(Text(from, to) + Label.ZeroWidthSpace, _label.Style, _label.LetterSize, 0).X;

    /// <summary>The end of the longest run of letters from a position that fits the label.</summary>
    public int FitAfter(int from, int to) => from + Largest(Math.Min(to - from, MostLetters), count => Width(from, from + count) <= _width);

    /// <summary>The start of the longest run of letters up to a position that fits the label.</summary>
    public int FitBefore(int to) => to - Largest(Math.Min(to, MostLetters), count => Width(to - count, to) <= _width);

    /// <summary>The position in a run of letters that is nearest to a distance from the run's start.</summary>
    public int Nearest(int from, int to, float x)
    {
        int before = from + Largest(Math.Min(to - from, MostLetters), count => Width(from, from + count) <= x);
        return before < to && Width(from, before + 1) - x < x - Width(from, before) ? before + 1 : before;
    }

    /// <summary>Breaks at a line feed, else after the last blank that fits, else inside the word. Null after the last line.</summary>
    private int? NextLine(int start)
    {
        int feed = Array.IndexOf(_letters, "\n", start);
        int end = feed < 0 ? _letters.Length : feed;
        int fitting = FitAfter(start, end);
        if (fitting == end)
            return feed < 0 ? null : feed + 1;
        int blank = Array.LastIndexOf(_letters, " ", fitting, fitting - start + 1);
        return blank >= 0 ? blank + 1 : Math.Max(fitting, start + 1);
    }

    /// <summary>The largest count from 0 to <paramref name="most"/> that fits, by binary search.</summary>
    private static int Largest(int most, Func<int, bool> fits)
    {
        int least = 0;
        while (least < most)
        {
            int middle = (least + most + 1) / 2;
            (least, most) = fits(middle) ? (middle, most) : (least, middle - 1);
        }
        return least;
    }
}
