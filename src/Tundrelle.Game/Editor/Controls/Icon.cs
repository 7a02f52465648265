using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Binding;

namespace Tundrelle.Game.Editor.Controls;

/// <summary>Pictures of the game, back to front, in a square from -0.5 to 0.5 with y up. They are looked up when first drawn.</summary>
public sealed class Icon(Func<PlacedPicture[]> compose)
{
    public PlacedPicture[] Parts => field ??= compose();

    /// <summary>One picture, fitted into the square.</summary>
    /// <param name="nearSet">The set that is searched first for a bare name.</param>
    public static Icon Of([NamesContent(ContentKind.Picture)] string name, string? nearSet = null) => new(() =>
    {
        var pictures = World.Current.Content.Pictures;
        var picture = pictures.Find(name, nearSet) ?? pictures.Missing;
        var centred = Matrix3x2.CreateTranslation((picture.Pivot - new Vector2(0.5f)) * picture.Size);
        return [new(picture, centred * Matrix3x2.CreateScale(1 / Math.Max(picture.Size.X, picture.Size.Y)), Tint.White)];
    });
}
