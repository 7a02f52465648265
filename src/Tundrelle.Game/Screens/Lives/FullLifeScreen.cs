using Tundrelle.Game.Services;

namespace Tundrelle.Game.Screens.Lives;

/// <summary>The popup that tells the player that the lives are full.</summary>
public sealed class FullLifeScreen : Component
{
    protected override void OnEnable() => FirebaseController.analytics.LogScreenName(ScreenName.fulllife_screen);
}
