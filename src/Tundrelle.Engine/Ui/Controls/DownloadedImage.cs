using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Ui.Controls;

/// <summary>Shows a downloaded picture in the <see cref="Image"/> on its object, and a shipped one while there is none.</summary>
public sealed class DownloadedImage : Component
{
    public Picture? Fallback { get; set; }

    /// <summary>Shows a PNG or JPEG file. For null or any other bytes it shows the fallback and returns false.</summary>
    public bool Show(byte[]? file)
    {
        var picture = file is null ? null : EncodedPicture.Read(file);
        Get<Image>()?.Picture = picture ?? Fallback;
        return picture is not null;
    }

    protected override void OnCreate()
    {
        if (Get<Image>() is { Picture: null })
            Show(null);
    }
}
