using Tundrelle.Engine.Ui;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Screens.Seasons;

/// <summary>Replaces the picture of its image with the theme's twin, if there is one.</summary>
public sealed class SeasonalPicture : Component
{
    /// <summary>Only in the theme's own episode.</summary>
    public bool isForEpisode { get; set; }

    protected override void OnEnable()
    {
        if (Get<Image>() is { Picture: { } picture } image && (!isForEpisode || NowPlaying.IsThemeEpisode))
            image.PictureName = SeasonalTheme.TwinOf(picture.Id);
    }
}
