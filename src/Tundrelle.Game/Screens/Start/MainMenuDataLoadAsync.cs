using Tundrelle.Engine.Binding;
using Tundrelle.Game.Screens.Menu;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Start;

/// <summary>
/// The older loader, for a scene without the level screen: after the scene's opening animation it enables the menu and makes that
/// screen from its template. It asks for no consent and never declares the game loaded.
/// </summary>
[Dormant("MainMenuLoader opens the menu")]
public sealed class MainMenuDataLoadAsync : MenuLoader
{
    private const float ControllersDelay = 0.4f;
    private const float LevelScreenDelay = 0.2f;

    /// <summary>Shows while the menu waits.</summary>
    public SceneObject? MainMenuLoading { get => field.Live(); set; }

    public SceneObject? thisPrefab { get => field.Live(); private set; }

    public bool isAnimationCompleted { get; private set; }

    [Bound]
    public void OnAnimationCompleted()
    {
        isAnimationCompleted = true;
        MainMenuLoading?.Active = true;
    }

    protected override void OnFirstFrame() => Start(LoadGamePlayPrefab());

    private IEnumerator<Wait> LoadGamePlayPrefab()
    {
        yield return Wait.Until(() => isAnimationCompleted);
        yield return Wait.Seconds(ControllersDelay);
        ControllersRoot?.Active = true;
        StackManager.instance.PushScreen(Object);
        Get<MainScene>()?.Enabled = true;
        Later(LevelScreenDelay, LoadGamePlay);
    }

    private void LoadGamePlay()
    {
        // Made under an inactive parent, so that the screen does not start before a level opens it.
        var hidden = new SceneObject(World, "hidden", Object.Parent) { Active = false };
        var screen = thisPrefab = World.Spawn("Prefabs/UIScreeens/GamePlay", hidden);
        (screen.Name, screen.Active) = ("GamePlay", false);
        screen.Add<PrespawedScreen>().loadsWithHint = true;
        screen.SetParent(Object.Parent, false);
        hidden.Destroy();
        MainMenuLoading?.Active = false;
    }
}
