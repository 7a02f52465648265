using Tundrelle.Engine.Binding;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Themes;

/// <summary>The marker of the theme's gift on its map.</summary>
public sealed class LevelGiftButtonTheme : Component
{
    public GiftBox box { get; set; } = null!;

    public void OnFallDownComplete()
    {
        box.Land();
        Object.PlaySound("giftBoxLand");
    }

    [Bound]
    public void OnGiftButtonClicked()
    {
        box.Touch();
        EpisodeScreen.instance?.Answer(static () => StackManager.instance.SpawnUIScreen("LevelGiftEventScreenTheme"));
    }
}
