namespace Tundrelle.Game.Screens.Hud.Combo;

/// <summary>The rewarded video of a running level.</summary>
public interface IMovesVideo
{
    bool IsAvailable { get; }

    /// <summary>Plays it. If it is watched to its end for a combo, call <see cref="Combo.PowerComboOffer.GrantPowerCombo"/>.</summary>
    void Show();
}
