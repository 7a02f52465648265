using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Menu;
using Tundrelle.Game.Tutorials.Story;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tutorials;

/// <summary>The story screens of the menu and the map. Those that lead into a lesson are in the lesson table.</summary>
public static class Stories
{
    /// <summary>Each is told while this level is the last one unlocked. The customers come right before the booster screen.</summary>
    private static readonly (int Level, string Page, string Key, PopupPriority Priority)[] s_onMap =
    [
        (2, "StoryStep-1", "StoryStep1Seen", PopupPriority.Boost),
        (7, "StoryStep-6", StorySteps.KeyOf(6), PopupPriority.RuntimeCondition),
        (501, "StoryStep-7", StorySteps.KeyOf(7), PopupPriority.RuntimeCondition),
    ];

    public static void AddTo(World world)
    {
        world.Shared<MenuEvents>().FirstPlay = static () => IsTold("StoryStep1IntroSeen") ? null : Tell("StoryStep-1-Intro", "StoryStep1IntroSeen");
        world.Shared<MapEvents>().PopupSources.Add(QueueDue);
    }

    private static void QueueDue()
    {
        foreach (var (level, page, key, priority) in s_onMap)
        {
            bool IsDue() => UserProfile.lastUnlokedLevel == level && !IsTold(key);
            if (IsDue())
                EpisodeScreenManager.AddDetailsInPopupList(PopupQueue.Call(page, priority, () => Tell(page, key)).OnlyIf(IsDue));
        }
    }

    private static bool IsTold(string key) => World.Current.Preferences.GetInt(key) != 0;

    /// <summary>Opens a page, which counts as seen at once. Every start sets the key of step 1, so its two pages have their own.</summary>
    private static SceneObject? Tell(string page, string key)
    {
        World.Current.Preferences.SetInt(key, 1);
        return StackManager.instance.SpawnUIScreen(page);
    }
}
