using System.Numerics;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Engine.Text;

public enum TextAlign
{
    Left,
    Centre,
    Right,
}

/// <summary>A text: inside its object's rectangle on a canvas, or centred on its object's position in the scene.</summary>
public sealed class Label : Visual
{
    internal const string ZeroWidthSpace = "\u200B";

    /// <summary>May hold marks for colour, size and weight: &lt;color=#RRGGBB&gt;, &lt;size=20&gt;, &lt;b&gt;.</summary>
    public string Text
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Changed?.Invoke();
        }
    } = "";

    public TextStyle Style { get; set; } = TextStyle.Plain;

    /// <summary>Letter size in canvas units; the largest size when the text fits itself to the rectangle.</summary>
    public float LetterSize { get; set; } = 30;

    /// <summary>Above 0 the text shrinks down to this size until it fits the rectangle.</summary>
    public float SmallestSize { get; set; }

    public TextAlign Align { get; set; } = TextAlign.Centre;

    /// <summary>The vertical alignment in the rectangle: 0 is the bottom, 1 the top.</summary>
    public float VerticalAlign { get; set; } = 0.5f;

    public bool Wraps { get; set; }

    /// <summary>For numbers that change often: drawn from cached digit pictures.</summary>
    public bool IsNumber { get; set; }

    /// <summary>Raised when the text has changed.</summary>
    public event Action? Changed;

    /// <summary>The size of the whole text at its full letter size, in canvas units.</summary>
    public Vector2 PreferredSize
        => World.Options.TextMeasure.Measure(Text, Style, LetterSize, Wraps ? Object.Rect?.Size.X ?? 0 : 0);

    /// <summary>Escapes text that a player wrote, so that nothing in it is read as a mark.</summary>
    public static string Literal(string text) => text.Replace("<", "<" + ZeroWidthSpace);
}
