using System.Globalization;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Screens.Wheel;

/// <summary>The look of the offer's wheel button: free, or with what a stop costs and the time until it is free again.</summary>
public sealed class SpinButton : Component
{
    public Label? Caption { get; set; }

    public Label? Price { get; set; }

    public SceneObject? Free { get; set; }

    /// <summary>Holds the next two, of which one shows: the price in coins, and the sign of a video.</summary>
    public SceneObject? Paid { get; set; }

    public SceneObject? Coins { get; set; }

    public SceneObject? Video { get; set; }

    public SceneObject? SpinTimer { get; set; }

    protected override void OnEnable()
    {
        bool isFreeSpin = Spin_Timer.IsSpinFree;
        Free?.Active = isFreeSpin;
        Paid?.Active = !isFreeSpin;
        SpinTimer?.Active = !isFreeSpin;
        Price?.Text = SpinScreen.coinsforSpin.ToString(CultureInfo.InvariantCulture);
        if (GamePlayUI.instance.IsTimed)
            Caption?.setTextWithID(isFreeSpin ? "txtFreeSeconds" : "txtWinSeconds");
        else
            Caption?.setTextWithID(isFreeSpin ? "txtFreeMoves" : "txtWinMoves");
        if (!isFreeSpin)
            Start(ShowCost());
    }

    /// <summary>A video may finish loading, or be lost with the connection, while the offer is open.</summary>
    private IEnumerator<Wait> ShowCost()
    {
        while (true)
        {
            bool takesVideo = SpinScreen.TakesVideo;
            Coins?.Active = !takesVideo;
            Video?.Active = takesVideo;
            yield return Wait.Seconds(1);
        }
    }
}
