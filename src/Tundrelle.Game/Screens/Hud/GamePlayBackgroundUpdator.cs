using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>Shows the background of the current episode; the backgrounds repeat in a cycle.</summary>
public sealed class GamePlayBackgroundUpdator : Component
{
    private const int Lands = 4;

    protected override void OnEnable()
    {
        int episode = UserProfile.instance?.GetEpisodeNumberFromLevelNumber(UserProfile.CurrentLevel, "") ?? 1;
        int land = episode % Lands == 0 ? Lands : episode % Lands;
        Object.Get<PictureVisual>()?.Picture = World.Content.Pictures.Find($"bg-map-{land}");
    }
}
