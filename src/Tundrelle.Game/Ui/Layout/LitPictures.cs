using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Ui.Layout;

/// <summary>Images on which a light falls, not those that shine. They keep their transparency, and their own colours for the next light.</summary>
internal sealed class LitPictures(params SceneObject[] things)
{
    private readonly (Image Image, Tint Own)[] _all =
    [
        .. things.SelectMany(static thing => thing.GetAllBelow<Image>(true)).Where(static image => !image.IsAdditive).Select(static image => (image, image.Color)),
    ];

    /// <param name="plain">The light on areas of one colour; null for none.</param>
    public void Light(Func<Picture, Tint> light, Tint? plain = null)
    {
        foreach (var (image, own) in _all)
        {
            if ((image.Picture is { } picture ? light(picture) : plain) is { } tint)
                image.Color = (own * tint).WithAlpha(image.Alpha);
        }
    }
}
