using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Templates;

namespace Tundrelle.Engine.Visuals;

/// <summary>Shows one picture, named by text from templates and code alike.</summary>
public abstract class PictureVisual : Visual
{
    private Picture? _picture;

    /// <summary>The picture itself; null shows nothing.</summary>
    public Picture? Picture
    {
        get => _picture;
        set
        {
            _picture = value;
            PictureChanged();
        }
    }

    /// <summary>
    /// The picture's name: "candies/Candy_1", or "Candy_1", which is looked up in the current picture's set first. An unknown
    /// name keeps the current picture and logs a warning, unless the world has no pictures at all.
    /// </summary>
    [NotCopied, NamesContent(ContentKind.Picture)]
    public string PictureName
    {
        get => _picture?.Name ?? "";
        set
        {
            if (value.Length == 0)
                Picture = null;
            else if (World.Content.Pictures.Find(value, _picture?.Set) is { } found)
                Picture = found;
            else if (World.Content.Pictures != PictureIndex.Empty)
                World.Log.Warn($"{this}: there is no picture '{value}'.");
        }
    }

    public bool FlipX { get; set; }

    public bool FlipY { get; set; }

    protected virtual void PictureChanged() { }
}
