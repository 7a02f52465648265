using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.LevelStart;

/// <summary>The window before the current level. Its Play button takes a life and starts the level.</summary>
public sealed class BoostScreen : Component
{
    private const float StartDelay = 0.4f;

    public Label? levelTitle { get; set; }

    [Bound]
    public void OnPlayButtonPressed()
    {
        if (!InputController.canInput)
            return;
        GameUIController.instance.OnButtonTap(World.Pointer.Clicked);
        Start(StartGame(UserProfile.CurrentLevel));
    }

    protected override void OnEnable()
    {
        FirebaseController.analytics.LogScreenName(ScreenName.boost_screen);
        levelTitle?.setTextWithID("txt_level", new TextFormation("###", UserProfile.CurrentLevel));
    }

    private IEnumerator<Wait> StartGame(int level)
    {
        if (LevelLauncher.Load(level) is not { } loaded)
            yield break;
        InputController.instance.DisableInput();
        LifeController.instance.ReduceLife();
        yield return Wait.Seconds(StartDelay);
        StackManager.instance.PopScreeen();
        Object.Destroy();
        LevelLauncher.Open(loaded);
    }
}
