using Tundrelle.Engine.Binding;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Themes;

/// <summary>The map's button that leads into the theme's episode.</summary>
public sealed class ThemeEventButton : Component, IEveryTick
{
    /// <summary>The preference that is 1 once a level of a theme's episode is won.</summary>
    public const string Visited = "IsEventClicked";

    /// <summary>From this level of the episode on, the banner is skipped.</summary>
    private const int KnownFromLevel = 5;

    /// <summary>Points at the button until the player has played the episode.</summary>
    public SceneObject arrow { get; set; } = null!;

    private static bool IsUnlocked => UserProfile.lastUnlokedLevel > UserProfile.UnlockLevelForTheme;

    public void Tick() => arrow.Active = IsUnlocked && UserProfile.Theme_lastUnlokedLevel <= 1 && !World.Preferences.Has(Visited);

    [Bound]
    public void OnEventButtonPressed() => EpisodeScreen.instance?.Answer(OnEventButtonClicked);

    private static void OnEventButtonClicked()
    {
        if (IsUnlocked && UserProfile.Theme_lastUnlokedLevel < KnownFromLevel)
            StackManager.instance.SpawnUIScreen("Halloween_Banner");
        else
            EpisodeScreenManager.instance?.callThemeEpisode();
    }
}
