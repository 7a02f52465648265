using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>The land behind the board: each episode has its own, and after the last one they begin again.</summary>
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
