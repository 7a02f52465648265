using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Board.Input;

/// <summary>Answers whether the player may act on the level now, and if not, why.</summary>
public static class PlayersTurn
{
    private static readonly Hindrance[] s_all = [.. Enum.GetValues<Hindrance>().Where(static hindrance => hindrance != Hindrance.None)];

    /// <summary>The level waits for the player, and nothing is in the way.</summary>
    public static bool IsNow => IsNowDespite(Hindrance.None);

    /// <summary>All that keeps the player from acting now, for the log and the debugger.</summary>
    public static Hindrance Hindrances => s_all.Where(Exists).Aggregate(Hindrance.None, static (all, hindrance) => all | hindrance);

    /// <summary>Whether the player may act, leaving these hindrances aside.</summary>
    public static bool IsNowDespite(Hindrance allowed)
    {
        foreach (var hindrance in s_all)
        {
            if ((allowed & hindrance) == 0 && Exists(hindrance))
                return false;
        }
        return true;
    }

    private static bool Exists(Hindrance hindrance) => hindrance switch
    {
        Hindrance.InputGate => !InputController.canInput,
        Hindrance.Pause => PlayState.isGamePaused,
        Hindrance.Power => PlayState.isPowerInUse,
        Hindrance.Help => PlayState.isHelpOnScreen || InputController.instance.isHelpOn,
        Hindrance.Opening => GamePlay.instance is null || GameProcess.instance is { Level: not null, introDone: false },
        Hindrance.Move => GamePlay.instance is { } board && (board.IsEndingMove || board.Pending.IsMoving || board.Work.shuffling || board.Work.isAutoMatchOn),
        Hindrance.Ending => GamePlay.instance?.Outcome is { IsDecided: true } or { askedOnce: true },
        Hindrance.Delivery => !InputController.allowTouch,
        Hindrance.Window => Only<StackManager>.Instance?.PeekScreenName() is not (null or "" or "GamePlay"),
        _ => false,
    };
}
