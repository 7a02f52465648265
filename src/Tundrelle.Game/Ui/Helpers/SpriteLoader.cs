using Tundrelle.Engine.Pictures;

namespace Tundrelle.Game.Ui.Helpers;

/// <summary>Finds a picture within one set only, such as the icons of the goals.</summary>
[Dormant("Pictures.Find takes SET/NAME")]
public static class SpriteLoader
{
    /// <summary>The picture of that name in that set, or null.</summary>
    public static Picture? GetSpriteFromSheet(string CollectionName, string SpriteName)
        => World.Current.Content.Pictures.Find($"{CollectionName}/{SpriteName}");
}
