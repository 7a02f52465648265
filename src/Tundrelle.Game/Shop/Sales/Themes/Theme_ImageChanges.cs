using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Shop.Sales.Themes;

/// <summary>Gives an image another picture while the map shows the theme's episode.</summary>
public sealed class Theme_ImageChanges : Component, IEveryTick
{
    private bool _showsTheme;
    private string? _regularImage;

    public Image ImageObject { get; set; } = null!;

    [NamesContent(ContentKind.Picture)]
    public string ThemeImage { get; set; } = "";

    public void Tick()
    {
        if (_showsTheme == NowPlaying.IsThemeEpisode)
            return;
        _showsTheme = !_showsTheme;
        _regularImage ??= ImageObject.PictureName;
        ImageObject.PictureName = _showsTheme ? SeasonalTheme.TwinOf(ThemeImage) : _regularImage;
    }
}
