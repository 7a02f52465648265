namespace Tundrelle.Engine.Text;

/// <summary>How a text is painted. Widths and offsets are parts of the letter size, so a style serves every size.</summary>
public sealed record TextStyle
{
    public static TextStyle Plain { get; } = new();

    /// <summary>Colour of the letters' upper and lower end; equal for a plain text.</summary>
    public Tint Top { get; init; } = Tint.White;

    public Tint Bottom { get; init; } = Tint.White;

    public Tint Outline { get; init; } = Tint.Clear;

    public float OutlineWidth { get; init; }

    public Tint Shadow { get; init; } = Tint.Clear;

    public float ShadowDrop { get; init; }

    public float ShadowBlur { get; init; }

    /// <summary>The heaviest cut of the font, for titles and numbers; otherwise the cut for reading.</summary>
    public bool Heavy { get; init; } = true;
}
