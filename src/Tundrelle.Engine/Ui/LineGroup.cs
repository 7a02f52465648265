using System.Numerics;

namespace Tundrelle.Engine.Ui;

/// <summary>Arranges children in a row or column.</summary>
public abstract class LineGroup : LayoutGroup
{
    /// <summary>Children share the whole length: preferred sizes first, the rest equally.</summary>
    public bool Expands { get; set => Set(ref field, value); }

    /// <summary>Children are stretched across the line.</summary>
    public bool Fills { get; set => Set(ref field, value); }

    public float Spacing { get; set => Set(ref field, value); }

    /// <summary>The direction of the line as a unit vector, counted right and down.</summary>
    protected abstract Vector2 Along { get; }

    private Vector2 Across => Vector2.One - Along;

    protected override Vector2 MeasureContent(List<Rectangle> content)
    {
        var size = Along * (Spacing * Math.Max(0, content.Count - 1));
        float thickness = 0;
        foreach (var box in content)
        {
            size += box.Size * Along;
            thickness = Math.Max(thickness, Vector2.Dot(box.Size, Across));
        }
        return size + Across * thickness;
    }

    protected override void ArrangeContent(List<Rectangle> content, Vector2 room)
    {
        if (content.Count == 0)
            return;
        if (Expands)
            ShareRoom(content, Vector2.Dot(room, Along));
        var corner = Along * (room - MeasureContent(content)) * AlignPart;
        foreach (var box in content)
        {
            if (Fills)
                box.Size = box.Size * Along + room * Across;
            Put(box, corner + (room - box.Size) * AlignPart * Across);
            corner += (box.Size + new Vector2(Spacing)) * Along;
        }
    }

    private void ShareRoom(List<Rectangle> content, float length)
    {
        float rest = length - Spacing * (content.Count - 1);
        foreach (var box in content)
            rest -= PreferredLength(box);
        float share = Math.Max(0, rest / content.Count);
        foreach (var box in content)
            box.Size = box.Size * Across + Along * (PreferredLength(box) + share);
    }

    private float PreferredLength(Rectangle box)
        => box.Get<PreferredSize>() is { } preferred ? Vector2.Dot(new Vector2(preferred.Width, preferred.Height), Along) : 0;
}

/// <summary>Children from left to right.</summary>
public sealed class HorizontalGroup : LineGroup
{
    protected override Vector2 Along => Vector2.UnitX;
}

/// <summary>Children from top to bottom.</summary>
public sealed class VerticalGroup : LineGroup
{
    protected override Vector2 Along => Vector2.UnitY;
}
