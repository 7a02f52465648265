using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Leaderboards;

/// <summary>A window built on Parts/Leaderboards/Panel.</summary>
public class LeaderboardWindow : Popup
{
    public Leaderboard board { get; set; } = null!;

    /// <summary>Seconds for which the input gate is closed when the window opens.</summary>
    protected virtual float OpeningPause => 1;

    [Bound]
    public void OnCloseButtonClick() => Answer(Close);

    protected override void OnCreate() => InputController.instance.DisableInputForDelay(OpeningPause);
}
