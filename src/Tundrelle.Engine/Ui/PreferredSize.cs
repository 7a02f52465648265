using System.Numerics;
using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Ui;

/// <summary>A child's hints for the layout group around it.</summary>
public sealed class PreferredSize : Component
{
    /// <summary>0 leaves the box as wide as it is.</summary>
    public float Width { get; set; }

    /// <summary>0 leaves the box as high as it is.</summary>
    public float Height { get; set; }

    /// <summary>The group skips this child.</summary>
    public bool IsIgnored { get; set; }

    internal void ApplyTo(Rectangle box)
        => box.Size = new Vector2(Width > 0 ? Width : box.Size.X, Height > 0 ? Height : box.Size.Y);
}
