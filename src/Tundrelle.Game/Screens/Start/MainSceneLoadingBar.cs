using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ui.Transitions;

namespace Tundrelle.Game.Screens.Start;

/// <summary>Repeats the first scene's loading picture for a moment, so that the change of scene is not seen, and fades into the menu.</summary>
public sealed class MainSceneLoadingBar : Component
{
    private const float ShownSeconds = 0.5f;
    private const float LifeSeconds = 0.7f;

    protected override void OnEnable()
        => Object.GetBelow<LoadingPictures>(true)?.Show(World.Preferences.GetInt(LoadingScreen_New.StoredPicture, 1));

    protected override void OnFirstFrame()
    {
        Later(ShownSeconds, FadeOut);
        Object.Destroy(LifeSeconds);
    }

    private void FadeOut()
    {
        var picture = Object.Children[0];
        picture.Get<OpacityGroup>()!.IsInteractable = false;
        picture.RestartTween("1");
    }
}
