using Tundrelle.Game.Board.Powers;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Board;

/// <summary>The player's powers, and their effects for rewards that set one off without arming it.</summary>
public sealed partial class GamePlay
{
    public PlayerPowers Powers => field ??= new(this);

    /// <summary>Closes the input gate and clears the row and column of a cell. Follow it with <see cref="EndPowerMove"/>.</summary>
    public IEnumerator<Wait> OnBombBlastPower(BlockManager b) => BombPower.Blast(this, b);

    /// <summary>Pours three drops into the tray on a cell, if it has one. Close the input gate first, and follow it with <see cref="EndPowerMove"/>.</summary>
    public IEnumerator<Wait> OnFillTrayPower(BlockManager b)
    {
        if (Powers.Find(PowerId.FillTray) is { } power && power.Accepts(b))
            yield return Start(power.Strike(b));
    }

    /// <summary>
    /// Settles the board after a power's effect and ends a move that is not counted. Ends when the input gate has opened or the level is
    /// decided.
    /// </summary>
    public IEnumerator<Wait> EndPowerMove()
    {
        Work.isPowerInUseFlag = true;
        yield return Start(Settle());
        // A cascade that wins the level ends the move itself.
        if (!Outcome.askedOnce)
            yield return Start(afterMove(countMove: false, affected: true));
        yield return Wait.Until(() => !IsEndingMove);
        Work.isPowerInUseFlag = false;
    }
}
