using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Binding;

namespace Tundrelle.Game.Editor.Controls;

/// <summary>A text on an icon, such as the count on a badge. Its centre and letter size are in the icon's square.</summary>
public readonly record struct IconText(string Text, Vector2 Centre, float Size, Tint Color, Tint Outline);

/// <summary>Pictures of the game, back to front, in a square from -0.5 to 0.5 with y up. They are looked up when first drawn.</summary>
public sealed class Icon(Func<PlacedPicture[]> compose, Func<IconText[]>? write = null)
{
    public PlacedPicture[] Parts => field ??= compose();

    /// <summary>In front of all pictures.</summary>
    public IconText[] Texts => field ??= write?.Invoke() ?? [];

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
