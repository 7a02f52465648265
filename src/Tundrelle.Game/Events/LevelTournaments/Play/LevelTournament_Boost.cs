using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Screens.LevelStart.Boosters;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.LevelTournaments.Play;

/// <summary>Stands beside a <see cref="BoostScreen"/>. Here no choice is carried over, and closing the window refunds what was bought in it.</summary>
public sealed class LevelTournament_Boost : Component, IWindowClosed
{
    private BoostScreen Screen => Get<BoostScreen>()!;

    private BoosterPanel Boosters => Screen.powerContainer!;

    public void OnWindowClosed() => Boosters.ResetCurrencyOnExit();

    protected override void OnEnable() => (Boosters.CarriesOver, Boosters.RefundKind, Screen.FreeStartDelay) = (false, GoldType.Revert, 0);
}
