using Tundrelle.Engine.Ui;
using Tundrelle.Game.Screens.Menu;

namespace Tundrelle.Game.Screens.Start;

/// <summary>Loads the main scene while a bar shows the progress. The game's first scene carries <see cref="LoadingScreen_New"/>.</summary>
public class LoadingScreen : Component
{
    public const string NextScene = "MainScene";

    private const float StartDelay = 0.1f;

    public Image? loadingBar { get => field.Live(); set; }

    /// <summary>Further seconds before the load begins.</summary>
    protected float ExtraDelay { get; set; }

    public void LoadingMainScreen() => Start(nameof(LoadMainScreen), LoadMainScreen());

    public void UpdateProgressBar(float value) => loadingBar?.Fill = MathF.Min(value, 1);

    protected override void OnFirstFrame() => LoadingMainScreen();

    /// <summary>What the bar shows for the progress of the load. Called once a frame.</summary>
    protected virtual float Shown(float progress) => progress;

    private IEnumerator<Wait> LoadMainScreen()
    {
        yield return Wait.Seconds(StartDelay + ExtraDelay);
        while (World.Shared<MenuEvents>().StartHolds.Exists(static holds => holds()))
            yield return Wait.NextFrame;
        var load = World.LoadScene(NextScene);
        while (!load.IsDone)
        {
            UpdateProgressBar(Shown(load.Progress));
            yield return Wait.NextFrame;
        }
    }
}
