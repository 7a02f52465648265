using System.Globalization;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Screens.Wheel;

/// <summary>The look of the offer's wheel button: free, or with the price and the time until it is free again.</summary>
public sealed class SpinButton : Component
{
    public Label? Caption { get; set; }

    public Label? Price { get; set; }

    public SceneObject? Free { get; set; }

    public SceneObject? Paid { get; set; }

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
    }
}
