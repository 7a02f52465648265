namespace Tundrelle.Engine.Text;

/// <summary>How a text is painted. Widths and offsets are fractions of the letter size, so a style works at any size.</summary>
public sealed record TextStyle
{
    public static TextStyle Plain { get; } = new();

    /// <summary>The top colour of the letters' gradient; equal to the bottom one for a flat colour.</summary>
    public Tint Top { get; init; } = Tint.White;

    public Tint Bottom { get; init; } = Tint.White;

    public Tint Outline { get; init; } = Tint.Clear;

    public float OutlineWidth { get; init; }

    public Tint Shadow { get; init; } = Tint.Clear;

    public float ShadowDrop { get; init; }

    public float ShadowBlur { get; init; }

    /// <summary>The heaviest font weight, for titles and numbers; otherwise the weight for body text.</summary>
    public bool Heavy { get; init; } = true;
}
