using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Tutorials.Story;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tutorials;

/// <summary>The story screens of the map. Those that lead into a lesson are in the lesson table.</summary>
public static class Stories
{
    /// <summary>Each step is told while this level is the last one unlocked.</summary>
    private static readonly (int Level, int Step)[] s_onMap = [(7, 6), (501, 7)];

    public static void AddTo(World world) => world.Shared<MapEvents>().PopupSources.Add(QueueDue);

    private static void QueueDue()
    {
        foreach (var (level, step) in s_onMap)
        {
            if (UserProfile.lastUnlokedLevel == level && World.Current.Preferences.GetInt(StorySteps.KeyOf(step)) == 0)
                EpisodeScreenManager.AddDetailsInPopupList(PopupQueue.Window($"StoryStep-{step}", PopupPriority.RuntimeCondition));
        }
    }
}
