using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Screens.Seasons;

/// <summary>Spawns the theme's decoration while one is in season: the template of this name, "_" and the theme's picture set.</summary>
public sealed class SeasonalDecor : Decoration
{
    public string template { get; set; } = "";

    protected override void OnFirstFrame()
    {
        if (UserProfile.IsThemeInSeason)
            World.Spawn($"Parts/Seasons/{template}_{SeasonalTheme.PictureSet}", Object).SetLayerBelow(Object.Layer);
    }
}
