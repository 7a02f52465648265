using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Ui.Transitions;

/// <summary>The loading screen of the map and the menus. In front of the map it has a wording of its own.</summary>
public sealed class Loading : LoadingCover
{
    protected override void OnCreate() => World.Preferences.AddInt("GameLaunchCount");

    protected override void OnEnable()
    {
        base.OnEnable();
        StackManager.OnScreenStatusUpdatedEvent += OnWindowChanged;
        ChooseWording();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        StackManager.OnScreenStatusUpdatedEvent -= OnWindowChanged;
    }

    private void OnWindowChanged(bool isOpen, string name)
    {
        if (isOpen && name == "EpisodeScreen")
            ChooseWording();
    }

    private void ChooseWording()
    {
        bool isOverMap = StackManager.instance.PeekScreenName() == "EpisodeScreen";
        Object.Find("LoadingScreen-Content/Text")?.Active = !isOverMap;
        Object.Find("LoadingScreen-Content/TextLoadingEpi")?.Active = isOverMap;
    }
}
