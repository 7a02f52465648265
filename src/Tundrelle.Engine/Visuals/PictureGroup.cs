using Tundrelle.Engine.Animation;

namespace Tundrelle.Engine.Visuals;

/// <summary>
/// Many pictures in one visual, drawn in the order of the array. For scenery: they need no scene objects and are sorted
/// as one item.
/// </summary>
public sealed class PictureGroup : Visual
{
    public PlacedPicture[] Pictures { get; set; } = [];
}
