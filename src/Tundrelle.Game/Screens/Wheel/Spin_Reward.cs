using Tundrelle.Engine.Binding;
using Tundrelle.Game.Board;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Rescue;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Wheel;

/// <summary>Shows the moves won on the wheel. However it closes, the wheel closes too and the moves fly to the counter.</summary>
public sealed class Spin_Reward : Popup, IWindowClosed, IPausesLevel
{
    private SceneObject? _wheel;
    private int _moves;

    public MovesBadge? Badge { get; set; }

    /// <param name="wheel">The wheel's window, which lies below.</param>
    public void SetMovesCount(int moves, SceneObject wheel)
    {
        (_moves, _wheel) = (moves, wheel);
        Badge?.Show(moves);
    }

    [Bound]
    public void OnPlayOnClick() => Answer(Close);

    public void OnWindowClosed()
    {
        if (_wheel is not null)
            StackManager.instance.Close(_wheel);
        if (GamePlay.instance is not null)
            SetRewardAnim();
    }

    protected override void OnEnable() => Object.PlaySound("SpinReward");

    private void SetRewardAnim()
    {
        var copy = World.Spawn("Parts/Rescue/MovesBadge", GameUIController.instance.UICanvas);
        copy.Name = "AddMoves";
        copy.Position = Badge!.Object.Position;
        copy.Get<MovesBadge>()!.Show(_moves);
        Badge.Object.Active = false;
        GamePlayUI.instance.SpinRewardAnim(copy, _moves);
    }
}
