using SkiaSharp;

namespace Tundrelle.Desktop.Text;

/// <summary>
/// How a text is painted: a gradient over the height of its capitals, an outline and a soft shadow.
/// Outline, drop and blur are parts of the text's size.
/// </summary>
sealed record TextLook(
    SKColor Top,
    SKColor Bottom,
    bool Heavy = true,
    SKColor Outline = default,
    float OutlineWidth = 0,
    SKColor Shadow = default,
    float ShadowDrop = 0,
    float ShadowBlur = 0)
{
    public bool HasOutline => OutlineWidth > 0 && Outline.Alpha > 0;

    public bool HasShadow => Shadow.Alpha > 0 && (ShadowDrop != 0 || ShadowBlur > 0);

    /// <summary>How far the painting may reach beyond the letters, as part of the text's size.</summary>
    public float Reach => (HasOutline ? OutlineWidth : 0) + (HasShadow ? Math.Abs(ShadowDrop) + 2.5f * ShadowBlur : 0);
}
