using Tundrelle.Game.Screens.Menu;
using Tundrelle.Game.Ui.Transitions;

namespace Tundrelle.Game.Screens.Start;

/// <summary>The first screen of the program. It chooses the loading picture, and its bar keeps creeping while the load stalls.</summary>
public sealed class LoadingScreen_New : LoadingScreen
{
    /// <summary>The preference with the number of this launch's picture. The final space is part of the key.</summary>
    internal const string StoredPicture = "LoadingIcecream ";

    private const float Lead = 0.1f;
    private const float Creep = 0.0015f;
    private const float MostProgress = 100;

    public float ProgressValue { get; private set; }

    protected override void OnFirstFrame()
    {
        ExtraDelay = World.Shared<MenuEvents>().Launching?.Invoke() ?? 0;
        base.OnFirstFrame();
    }

    protected override void OnEnable() => World.Preferences.SetInt(StoredPicture, Object.GetBelow<LoadingPictures>(true)!.ShowAny());

    protected override float Shown(float progress)
        => ProgressValue = MathF.Min(ProgressValue < progress + Lead ? progress + Lead : ProgressValue + Creep, MostProgress);
}
