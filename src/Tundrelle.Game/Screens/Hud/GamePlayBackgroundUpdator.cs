using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>Shows the background of the current episode; the backgrounds repeat in a cycle.</summary>
public sealed class GamePlayBackgroundUpdator : Component
{
    private const int Lands = 4;

    /// <summary>Shows in yeti levels only.</summary>
    public SceneObject? Snowfall { get => field.Live(); set; }

    /// <summary>The look of yeti levels, until the screen opens again.</summary>
    public void SetYetiBase()
    {
        Object.Get<PictureVisual>()?.Picture = World.Content.Pictures.Find("bg-map");
        Snowfall?.Active = true;
    }

    protected override void OnEnable()
    {
        Snowfall?.Active = false;
        int episode = UserProfile.instance?.GetEpisodeNumberFromLevelNumber(UserProfile.CurrentLevel, "") ?? 1;
        int land = episode % Lands == 0 ? Lands : episode % Lands;
        Object.Get<PictureVisual>()?.Picture = World.Content.Pictures.Find($"bg-map-{land}");
    }
}
