using Tundrelle.Game.Board.Boosters;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Ads.Rewarded;

/// <summary>
/// Takes a move or two off a level for a player who keeps winning without videos, while the power combo can make up for them.
/// Once chosen, the reduction stays with that level.
/// </summary>
public static class MoveReduction
{
    /// <summary>Something that a goal needs must arrive this many moves before the end.</summary>
    private const int Margin = 5;

    private const int BossMargin = 7;
    private const int BossAttackForGoal = 3;
    private const int MovingObjectOrder = 33;

    /// <summary>The moves to take off the current level, which is a moves level.</summary>
    public static int For(LevelDocument level)
    {
        if (!NowPlaying.IsRegular || GameMode.withCreator)
            return 0;
        var (preferences, number) = (World.Current.Preferences, UserProfile.CurrentLevel);
        string key = $"{number}{StoredKeys.ReducedMoves}";
        if (preferences.GetInt(key) == 0 && PowerCombo.IsAllowed && RewardedVideo.IsAvailable(AdPlacement.GamePlayMoves))
        {
            int wins = preferences.GetInt(StoredKeys.LevelCompletedWithoutRewardedVideo);
            if (Of(level, number, UserProfile.instance!.IsHardLevel(number), wins) is not 0 and var moves)
                preferences.SetInt(key, moves);
        }
        return Math.Min(preferences.GetInt(key), level.Limits.Limit - 1);
    }

    /// <summary>The moves that a regular level loses.</summary>
    /// <param name="wins">How many the player has won without a video; by default all before this one, as for most players.</param>
    public static int Of(LevelDocument level, int number, bool isHard, int? wins = null)
    {
        var remote = FirebaseController.remoteConfig;
        bool isDue = remote.movesreduce_gameplay_enable == 1
            && RemoteConfig.Numbers(remote.movesreduce_lvlno_start_end) is [int first, int last] && number >= first && number <= last
            && (wins ?? number - first) >= remote.movesreduce_after_nooflevels_withoutvideo
            && level.Limits.Limit > remote.movesreduce_min_moves_required_in_level
            && CheckForMoveReduceConsideration(level);
        return !isDue ? 0 : isHard ? remote.movesreduce_hard_level : remote.movesreduce_level;
    }

    /// <summary>True when nothing that a goal needs comes so late that fewer moves would cut it off.</summary>
    public static bool CheckForMoveReduceConsideration(LevelDocument level)
    {
        int latest = level.Limits.Limit - Margin;
        var moving = level.MovingObjects.FromTop.Concat(level.MovingObjects.FromBottom);
        return !level.TopEntries.Any(entry => LastArrival(entry) > latest && IsNeeded(entry.Kind, level.Objectives))
            && !(Orders(level.Objectives, MovingObjectOrder) && moving.Any(item => item.Intervals.Any(interval => item.Count * interval > latest)))
            && !(level.Bosses.Attacks.Any(static attack => attack.Id == BossAttackForGoal)
                && level.Bosses.Yeti.AttackIntervals.Any(move => move > level.Limits.Limit - BossMargin))
            && !level.Counters.IceCreamFillers.Any(move => move > latest);
    }

    private static int LastArrival(TopEntry entry)
        => entry.Intervals is [.., int last] ? last * (Math.Max(0, entry.Count - entry.Intervals.Count) + 1) : 0;

    /// <summary>Which top entries a level cannot do without: some always, the others for an objective or an order kind.</summary>
    private static bool IsNeeded(int topKind, LevelObjectives goals) => topKind switch
    {
        (>= 19 and <= 25) or 44 or 53 or 61 or 97 => true,
        99 => goals.Has(Objective.Ingredients),
        26 => Orders(goals, 23),
        38 or 39 => Orders(goals, 25),
        98 => Orders(goals, 27),
        >= 54 and <= 60 => Orders(goals, 40),
        >= 45 and <= 51 => Orders(goals, 43),
        >= 71 and <= 77 => Orders(goals, 45),
        94 or 95 => Orders(goals, 48),
        _ => false,
    };

    private static bool Orders(LevelObjectives goals, int kind) => goals.Has(Objective.Orders) && goals.Orders.Any(order => order.Kind == kind);
}
