using Tundrelle.Game.Screens.Hud.Goals;
using Tundrelle.Game.Screens.Intro;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>The end of the intro level.</summary>
public sealed partial class GamePlayUI
{
    public IEnumerator<Wait> ShowIntroScene(Vector3 boardCentre)
    {
        gameplayBG?.Stop();
        var panel = Object.GetBelow<StarPanel>(alsoInactive: true)!;
        var scene = World.Spawn("Prefabs/intro", GameUIController.instance.UICanvas);
        return scene.Get<intro>()!.Play(boardCentre, [panel.StarOf(1), panel.StarOf(2), panel.StarOf(3)]);
    }

    /// <summary>Delayed, because it removes the board whose routine calls this.</summary>
    public void OnIntroComplete() => Later(0, intro.introAnim);
}
