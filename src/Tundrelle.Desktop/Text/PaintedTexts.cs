using Tundrelle.Desktop.Drawing;
using Tundrelle.Engine.Text;

namespace Tundrelle.Desktop.Text;

/// <summary>The cache key of a painted text.</summary>
internal readonly record struct TextOrder(string Text, TextStyle Style, float Size, float SmallestSize, float Width, float Height, bool Wrap, float Align, float Scale, bool PrefersJapanese);

/// <summary>A text on a page. Its box has the size that the text takes; the picture reaches beyond it by the margin.</summary>
internal sealed record PaintedText(PagePlace Place, float Width, float Height, Box Picture);

/// <summary>Paints each text once at the size it has on screen and keeps the picture as long as there is room.</summary>
internal sealed class PaintedTexts(FontSet fonts, PicturePages pages)
{
    private const int CacheLimit = 1000;
    private readonly TextShaper _shaper = new(fonts);
    private readonly TextPainter _painter = new();
    private readonly Dictionary<TextOrder, PaintedText> _texts = [];
    private readonly Dictionary<(TextStyle, int), DigitFont> _digits = [];

    public bool PrefersJapanese => fonts.PrefersJapanese;

    public PaintedText Get(in TextOrder order)
    {
        if (_texts.TryGetValue(order, out var painted) && painted.Place.IsValid)
            return painted;
        if (_texts.Count >= CacheLimit)
            _texts.Clear();
        return _texts[order] = Paint(order);
    }

    /// <summary>The digits of a style, painted for letters of that many pixels.</summary>
    public DigitFont Digits(TextStyle style, float pixels)
    {
        int size = DigitFont.Whole(pixels);
        if (!_digits.TryGetValue((style, size), out var digits))
            _digits[(style, size)] = digits = new DigitFont(_shaper, _painter, pages, style, size);
        return digits;
    }

    private PaintedText Paint(in TextOrder order)
    {
        var shaped = _shaper.Shape(order.Text, order.Style.Heavy);
        var layout = order.SmallestSize < order.Size
            ? TextArranger.Fit(shaped, order.SmallestSize, order.Size, order.Width, order.Height, order.Wrap)
            : TextArranger.Arrange(shaped, order.Size, order.Size, order.Wrap ? order.Width : 0);
        if (order.Align == .5f || order.SmallestSize < order.Size)
            layout = TextArranger.Balance(layout, order.Width, Math.Min(order.SmallestSize, order.Size), centred: order.Align == .5f);
        var (width, height, margin) = TextPainter.Measure(layout, order.Style, order.Scale);
        byte[] pixels = _painter.Paint(layout, order.Style, order.Align, order.Scale);
        float left = -margin / order.Scale;
        return new PaintedText(pages.Add(width, height, pixels), layout.Width, layout.Height,
            new Box(left, left, left + width / order.Scale, left + height / order.Scale));
    }
}
