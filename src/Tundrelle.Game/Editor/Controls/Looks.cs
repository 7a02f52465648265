namespace Tundrelle.Game.Editor.Controls;

/// <summary>A rectangle in GUI units, from the upper left corner of the view.</summary>
public readonly record struct GuiArea(float Left, float Top, float Width, float Height)
{
    public Vector2 Centre => new(Left + Width / 2, Top + Height / 2);

    public bool Contains(Vector2 point) => point.X >= Left && point.Y >= Top && point.X < Left + Width && point.Y < Top + Height;
}

public enum Tone
{
    Plain,
    Faint,
    Good,
    Warning,
    Error,
}

public enum ButtonLook
{
    Plain,

    /// <summary>The action that is usually wanted.</summary>
    Primary,

    /// <summary>Discards something.</summary>
    Danger,
    Tab,
    ChosenTab,
}

/// <param name="Width">Of the box alone, in GUI units.</param>
public sealed record FieldLook(int MaxLength = 100, float Width = 64)
{
    /// <summary>Shown beside the box.</summary>
    public string Example { get; init; } = "";

    /// <summary>Why the text cannot be used; marks the box.</summary>
    public string? Fault { get; init; }

    public bool IsSecret { get; init; }
}
