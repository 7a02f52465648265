using Tundrelle.Engine.Text;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Screens.Rescue;

/// <summary>A number of extra moves, which are seconds in a timed level.</summary>
public sealed class MovesBadge : Component
{
    public Label? Number { get; set; }

    public Label? Unit { get; set; }

    /// <summary>The number that it begins with.</summary>
    public int movesToDisaply { get; set; } = GamePlayUI.RescueMoves;

    public void Show(int moves)
    {
        Number?.Text = $"+{moves}";
        Unit?.setTextWithID(GamePlayUI.instance.IsTimed ? "txt_extraSeconds" : "txt_extraMoves");
    }

    protected override void OnEnable() => Show(movesToDisaply);
}
