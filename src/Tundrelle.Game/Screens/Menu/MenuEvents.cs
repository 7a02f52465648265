using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Screens.Menu;

/// <summary>What the start and the main menu tell and ask the features.</summary>
public sealed class MenuEvents
{
    /// <summary>Called when the loading scene begins. It answers with how many seconds longer the scene should stay.</summary>
    public Func<float>? Launching { get; set; }

    /// <summary>The profile exists; its records are there after its first frame. Raised once, never before consent.</summary>
    public event Action<UserProfile>? ControllersStarted;

    /// <summary>The very first play has begun. It answers with a window that the player sees before level 1, or null.</summary>
    public Func<SceneObject?>? FirstPlay { get; set; }

    /// <summary>In creator mode, Play found the chosen level's file missing or damaged.</summary>
    public event Action? EditedLevelRefused;

    /// <summary>The menu was enabled: at the start, and at each return to it.</summary>
    public event Action<MainScene>? Shown;

    /// <summary>The loading scene stays while one of these holds.</summary>
    public List<Func<bool>> StartHolds { get; } = [];

    /// <summary>Asked every second, in order, while the menu is on top and idle. A source that has a popup due opens it.</summary>
    public List<Action> PopupSources { get; } = [];

    internal void OnEditedLevelRefused() => EditedLevelRefused?.Invoke();

    internal void OnShown(MainScene menu) => Shown?.Invoke(menu);

    internal void OnControllersStarted(UserProfile profile) => ControllersStarted?.Invoke(profile);
}
