using Tundrelle.Engine.Pictures;

namespace Tundrelle.Game.Ads.House.Downloads;

/// <summary>PNG and JPEG files that ship with the game. A path gives the same object each time, so that it has one texture.</summary>
internal sealed class ShippedPictures
{
    private readonly Dictionary<string, Picture?> _pictures = [];

    /// <param name="path">Without the extension.</param>
    /// <returns>Null for a missing or broken file.</returns>
    public static Picture? Load(string path)
    {
        var world = World.Current;
        var pictures = world.Shared<ShippedPictures>()._pictures;
        return pictures.GetValueOrDefault(path) ?? (pictures[path] = world.Content.Files.Read(path) is { } file ? AdPicture.Read(file, path) : null);
    }
}
