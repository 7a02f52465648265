using Tundrelle.Engine.Text;

namespace Tundrelle.Game.Ui.Helpers;

/// <summary>Shows testers a counter that has just changed. A new one replaces the one on the screen.</summary>
public sealed class TestToast : Component
{
    /// <summary>The end of the template's fade, plus a tenth of a second.</summary>
    private const float LifeSeconds = 3.1f;

    public Label? message { get; set; }

    public static void Show(string text)
    {
        World.Current.FindComponent<TestToast>()?.Object.DestroyNow();
        var toast = World.Current.Spawn("Prefabs/Quality/TestToast", GameUIController.instance.UICanvas);
        toast.Name = nameof(TestToast);
        toast.Get<TestToast>()!.message?.Text = text;
        toast.Destroy(LifeSeconds);
    }
}
