using Tundrelle.Game.Ads.Rewarded;
using Tundrelle.Game.Board;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Tests.Screens.Menu;

namespace Tundrelle.Game.Tests.Ads;

public class MoveReductionTests
{
    [Theory]
    [InlineData(61, 4, new[] { 4 }, 0, false)]
    [InlineData(61, 4, new[] { 3 }, 0, true)]
    [InlineData(61, 5, new[] { 2, 3, 4 }, 0, true)]
    [InlineData(61, 6, new[] { 2, 3, 4 }, 0, false)]
    [InlineData(45, 4, new[] { 4 }, 0, true)]
    [InlineData(45, 4, new[] { 4 }, 43, false)]
    public void A_needed_object_that_comes_late_forbids_it(int kind, int count, int[] intervals, int order, bool isAllowed)
    {
        var level = LevelDocument.OfSide(5) with
        {
            Limits = new() { Limit = 20 },
            Objectives = new() { Set = new HashSet<Objective> { Objective.Orders }, Orders = [new(order, 1)] },
            TopEntries = [new(kind, count, intervals)],
        };
        Assert.Equal(isAllowed, MoveReduction.CheckForMoveReduceConsideration(level));
    }

    [Fact]
    public void The_fourth_win_without_a_video_takes_moves_off_a_level_for_good()
    {
        var world = new StartedGame(unlock: 12).ToMenu().World;
        Videos.AwaitLoaded();

        Assert.Equal([0, 0, 2, 2], [Missing(11, wins: 3), Missing(9, wins: 4), Missing(11, wins: 4), Missing(11, wins: 0)]);

        int Missing(int level, int wins)
        {
            world.Preferences.SetInt("LevelCompletedWithoutRewardedVideo", wins);
            LevelLauncher.PlayAlone(level);
            world.Run(3);
            return GamePlay.instance!.Level!.Limits.Limit - GamePlay.instance.Counters.moveCount;
        }
    }
}
