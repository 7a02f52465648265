using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Board.Boosters;

/// <summary>The reward for a video in a running level: extra moves, and then the powers that suit the level.</summary>
public sealed class PowerCombo(GamePlay board)
{
    /// <summary>Preference: absent while the free combo is unused, 1 once it is taken, 2 once a combo is asked for in return for a video.</summary>
    public const string FreeComboKey = "isShownFreeCombo";

    private const string FailsKey = StoredKeys.LevelFailedWithComboPower;
    private const int FailsForExtraMoves = 2;

    private readonly GiftEffects _effects = new(board);
    private ComboKind? _kind;

    /// <summary>The player may have a combo, provided that a video is available.</summary>
    public static bool IsAllowed => UserProfile.instance?.PowerComboPerSessionCount <= Remote.power_combo_per_session
        && Remote.power_combo_available == 1 && UserProfile.lastUnlokedLevel >= Remote.power_combo_cap_level;

    /// <summary>Fixed when first asked, so that a tray that appears in play does not change what the button has promised.</summary>
    public ComboKind Kind => _kind ??= board.Elements.Boss is { HasHealth: true } ? ComboKind.Boss
        : TrayPower is not null ? ComboKind.Cube
        : ComboKind.Regular;

    public int Moves => Remote.power_combo_move_count
        + (board.World.Preferences.GetInt(FailsKey) >= FailsForExtraMoves ? Remote.movesreduce_combopower_extramoves : 0);

    /// <summary>How many rockets, tray fills or blasts follow the moves.</summary>
    public int PowerCount => Kind == ComboKind.Regular ? 1 : Remote.power_combo_power_count;

    private static RemoteConfig Remote => FirebaseController.remoteConfig;

    private IComboPower? TrayPower => board.Powers.Find(PowerId.FillTray) as IComboPower;

    private bool HasReducedMoves => board.World.Preferences.GetInt($"{UserProfile.CurrentLevel}{StoredKeys.ReducedMoves}") != 0;

    /// <summary>Counts the combo and plays it. Ends when the player has the board again or the level is decided.</summary>
    public IEnumerator<Wait> Grant()
    {
        if (board.Outcome.IsDecided)
            yield break;
        Count();
        yield return board.Start(board.GiveWhenStill(Play()));
        yield return Wait.Until(() => !board.IsEndingMove);
        FirebaseController.analytics.LogEventWithoutParameters("combo_power_used_common");
        FirebaseController.analytics.LogEventWithoutParameters(HasReducedMoves ? "combo_power_used_with_move_reduce" : "combo_power_used_without_move_reduce");
    }

    /// <summary>Counts a lost level. Losing with a combo and reduced moves makes later combos larger, until a level is won.</summary>
    public void CountLoss()
    {
        if (board.Session.ComboPowerUsed && HasReducedMoves)
            board.World.Preferences.AddInt(FailsKey);
    }

    private void Count()
    {
        var preferences = board.World.Preferences;
        UserProfile.ReportAccuracy(UserProperty.ACC_ComboUsedCount, preferences.AddInt(StoredKeys.TotalCombosUsed));
        UserProfile.ReportShare(UserProperty.ACC_ComboPerLevelP, StoredKeys.TotalCombosUsed, StoredKeys.TotalCompletedLevelsForCombo);
        UserProfile.CallTestToast(StoredKeys.TotalCombosUsed, ("CombosPerLevelPercent", StoredKeys.TotalCombosUsed, StoredKeys.TotalCompletedLevelsForCombo));
        if (preferences.GetInt(FreeComboKey, 1) != 1)
        {
            UserProfile.ReportAccuracy(UserProperty.ACC_RevGenPowerCount, preferences.AddInt(StoredKeys.RevenueGeneratedPowerCount));
            UserProfile.CallTestToast(StoredKeys.RevenueGeneratedPowerCount);
        }
        board.Session.ComboPowerUsed = true;
        UserProfile.instance?.PowerComboPerSessionCount += 1;
    }

    private IEnumerator<Wait> Play()
    {
        board.Outcome.ShouldUpdateScore = true;
        var veil = _effects.Dim();
        yield return board.Start(board.AddMoves(Moves));
        yield return Wait.Seconds(0.4f);
        var target = Kind == ComboKind.Regular && board.GetAllBlocks() is [_, ..] cells ? board.World.Rules.Pick(cells) : null;
        if (target is not null)
        {
            _effects.Fly("plus-power", target);
            yield return Wait.Seconds(0.9f);
        }
        GiftEffects.Undim(veil);
        if (target is not null)
            yield return board.Start(Blast(target));
        else if (Kind != ComboKind.Regular)
            yield return board.Start(Kind == ComboKind.Boss ? FireRockets() : TrayPower!.StrikeUnaimed(PowerCount));
        yield return board.Start(board.Settle());
    }

    private IEnumerator<Wait> Blast(BlockManager target)
    {
        yield return Wait.Seconds(0.1f);
        _effects.Drop("boost_bomb_stripe", target, "plus-power");
        yield return Wait.Seconds(0.2f);
        yield return board.Start(board.OnBombBlastPower(target));
    }

    private IEnumerator<Wait> FireRockets()
    {
        for (int rocket = 0; rocket < PowerCount && board.Elements.Boss is { IsFighting: true } boss; rocket++)
        {
            yield return board.Start(boss.OnRocketPopPower());
            yield return Wait.Seconds(1);
        }
    }
}
