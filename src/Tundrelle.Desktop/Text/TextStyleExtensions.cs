using Tundrelle.Engine.Text;

namespace Tundrelle.Desktop.Text;

internal static class TextStyleExtensions
{
    extension(TextStyle style)
    {
        public bool HasOutline => style.OutlineWidth > 0 && style.Outline.A > 0;

        public bool HasShadow => style.Shadow.A > 0 && (style.ShadowDrop != 0 || style.ShadowBlur > 0);

        /// <summary>How far outline and shadow reach beyond the letters, as a fraction of the letter size.</summary>
        public float Reach => (style.HasOutline ? style.OutlineWidth : 0)
            + (style.HasShadow ? Math.Abs(style.ShadowDrop) + 2.5f * style.ShadowBlur : 0);
    }
}
