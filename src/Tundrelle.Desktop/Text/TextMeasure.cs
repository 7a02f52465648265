using System.Numerics;
using Tundrelle.Engine.Text;

namespace Tundrelle.Desktop.Text;

/// <summary>Measures texts with the fonts that paint them.</summary>
internal sealed class TextMeasure(FontSet fonts) : ITextMeasure
{
    private readonly TextShaper _shaper = new(fonts);

    public Vector2 Measure(string text, TextStyle style, float size, float width)
    {
        var layout = TextArranger.Arrange(_shaper.Shape(text, style.Heavy), size, size, width);
        return new Vector2(layout.Width, layout.Height);
    }
}
