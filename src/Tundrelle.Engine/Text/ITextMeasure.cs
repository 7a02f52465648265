using System.Numerics;

namespace Tundrelle.Engine.Text;

/// <summary>Measures texts, so that layout works with and without a window.</summary>
public interface ITextMeasure
{
    /// <summary>The size of a text in canvas units; lines break at <paramref name="width"/> when it is not 0.</summary>
    Vector2 Measure(string text, TextStyle style, float size, float width);
}
