using System.Numerics;
using System.Runtime.CompilerServices;
using Tundrelle.Desktop.Text;
using Tundrelle.Engine.Text;

namespace Tundrelle.Desktop.Drawing;

/// <summary>
/// Draws labels. A text is repainted only when it changes or when its on-screen size has settled; while it grows or pulses, its
/// last picture is stretched.
/// </summary>
internal sealed class LabelDrawer(QuadBatch batch, PaintedTexts texts, PicturePages pages)
{
    private const float MostStretched = 1.25f;
    private const float SameScale = 1e-5f; // smaller than the slowest animation's change per frame
    private readonly ConditionalWeakTable<Label, Shown> _shown = [];

    private sealed class Shown
    {
        public TextOrder Order;
        public PaintedText? Painted;
        public DigitFont? Digits;
        public float Scale;
        public float LastScale;
        public bool Rests;
    }

    /// <summary>The frame is drawn a second time, so no label has moved since.</summary>
    public bool IsAgain { get; set; }

    /// <summary>Draws a label into its box, or around the position of an empty box.</summary>
    /// <param name="place">From canvas units, y upwards, to pixels.</param>
    /// <param name="usualScale">Pixels per canvas unit at scale 1, where a growing label will probably end.</param>
    public void Draw(Label label, in Matrix3x2 place, Vector2 min, Vector2 size, float usualScale, uint color)
    {
        float scale = MathF.Sqrt(MathF.Abs(place.GetDeterminant()));
        if (label.Text.Length == 0 || scale * label.LetterSize < 1 || !MayBeSeen(label, place, min, size))
            return;
        var shown = _shown.GetOrCreateValue(label);
        if (!IsAgain)
            Follow(shown, scale, usualScale);
        if (label.IsNumber && DigitFont.CanWrite(label.Text))
            DrawNumber(label, shown, place, min, size, color);
        else
            DrawText(label, shown, place, min, size, color);
    }

    /// <summary>Chooses the scale to paint a text at.</summary>
    private static void Follow(Shown shown, float scale, float usualScale)
    {
        shown.Rests = MathF.Abs(scale - shown.LastScale) < scale * SameScale;
        shown.LastScale = scale;
        if (shown.Rests)
            shown.Scale = scale;
        else if (scale > shown.Scale * MostStretched)
            shown.Scale = scale > usualScale * MostStretched ? scale : usualScale;
    }

    /// <summary>A text may overflow its box, so the box is grown by the most that the text can take.</summary>
    private bool MayBeSeen(Label label, in Matrix3x2 place, Vector2 min, Vector2 size)
    {
        if (batch.IsSeen(place, min, size))
            return true;
        float length = label.Text.Length * label.LetterSize;
        bool wraps = label.Wraps && size.X > 0;
        float lines = 1 + label.Text.AsSpan().Count('\n') + (wraps ? 2 * length / size.X : 0);
        var reach = new Vector2(wraps ? 0 : length, lines * TextArranger.LineHeight * label.LetterSize) + new Vector2(label.LetterSize);
        return batch.IsSeen(place, min - reach, size + 2 * reach);
    }

    private void DrawText(Label label, Shown shown, in Matrix3x2 place, Vector2 min, Vector2 size, uint color)
    {
        var order = new TextOrder(label.Text, label.Style, label.LetterSize, label.SmallestSize > 0 ? label.SmallestSize : label.LetterSize,
            size.X, size.Y, label.Wraps, Part(label.Align), shown.Scale, texts.PrefersJapanese);
        if (shown.Painted is not { Place.IsValid: true } painted || !IsSame(shown.Order, order))
        {
            shown.Painted = painted = texts.Get(order);
            shown.Order = order;
        }
        var own = Matrix3x2.CreateScale(1, -1) * Matrix3x2.CreateTranslation(Corner(label, min, size, painted.Width, painted.Height)) * place;
        if (shown.Rests && own.M12 == 0 && own.M21 == 0)
            SnapToPixels(ref own, painted.Picture);
        batch.Draw(pages.Use(painted.Place), own, painted.Picture, painted.Place.Part, color);
    }

    private void DrawNumber(Label label, Shown shown, in Matrix3x2 place, Vector2 min, Vector2 size, uint color)
    {
        float letters = label.LetterSize;
        var digits = shown.Digits;
        if (digits is null || !digits.IsFor(label.Style, letters * shown.Scale))
            shown.Digits = digits = texts.Digits(label.Style, letters * shown.Scale);
        float width = digits.Width(label.Text);
        if (label.SmallestSize > 0 && size.X > 0)
            letters = Math.Clamp(Math.Min(size.X / width, size.Y / TextArranger.LineHeight), Math.Min(label.SmallestSize, letters), letters);
        var own = Matrix3x2.CreateScale(1, -1)
            * Matrix3x2.CreateTranslation(Corner(label, min, size, width * letters, letters * TextArranger.LineHeight)) * place;
        digits.Draw(batch, label.Text, letters, own, color);
    }

    /// <summary>The upper left corner of a text of that size.</summary>
    private static Vector2 Corner(Label label, Vector2 min, Vector2 size, float width, float height) => new(
        min.X + (size.X - width) * Part(label.Align),
        min.Y + (size.Y - height) * label.VerticalAlign + height);

    private static float Part(TextAlign align) => align switch { TextAlign.Left => 0, TextAlign.Right => 1, _ => .5f };

    /// <summary>Compares text and style by reference, which is faster than by value.</summary>
    private static bool IsSame(in TextOrder a, in TextOrder b) =>
        ReferenceEquals(a.Text, b.Text) && ReferenceEquals(a.Style, b.Style) && a with { Text = "", Style = b.Style } == b with { Text = "" };

    private static void SnapToPixels(ref Matrix3x2 place, Box picture)
    {
        var corner = Vector2.Transform(new Vector2(picture.Left, picture.Top), place);
        place.Translation += Vector2.Round(corner) - corner;
    }
}
