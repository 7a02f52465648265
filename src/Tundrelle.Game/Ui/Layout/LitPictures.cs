using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Ui.Layout;

/// <summary>The images below some objects, on which a light falls. They keep their own colours for the next light, and their transparency. Light does not fall on lamps and other things that shine themselves.</summary>
internal sealed class LitPictures(params SceneObject[] things)
{
    private readonly (Image Image, Tint Own)[] _all =
    [
        .. things.SelectMany(static thing => thing.GetAllBelow<Image>(true)).Where(static image => !image.IsAdditive).Select(static image => (image, image.Color)),
    ];

    /// <param name="plain">The light on areas of one colour. They keep it without.</param>
    public void Light(Func<Picture, Tint> light, Tint? plain = null)
    {
        foreach (var (image, own) in _all)
        {
            if ((image.Picture is { } picture ? light(picture) : plain) is { } tint)
                image.Color = (own * tint).WithAlpha(image.Alpha);
        }
    }
}
