using Tundrelle.Game.Events;
using Tundrelle.Game.Events.LevelTournaments;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Tables;

namespace Tundrelle.Game.Tests.Events.LevelTournaments;

public class LevelSetTests
{
    private const TournamentTypes Five = TournamentTypes.Level_5;

    private readonly World _world = new(new WorldOptions { Content = TestContent.All });

    public LevelSetTests()
    {
        Picker.TournamentLevelSlotDetails = new([new(1, 1, 100, [Set(1), Set(2)]), new(3, 101, 200, [Set(1), Set(2), Set(4)])]);
        UserProfile.lastUnlokedLevel = 900;
    }

    private static TournamentManager Picker => TournamentManager.instance;

    [Fact]
    public void Completed_sets_follow_in_order_and_then_return_shuffled()
    {
        var given = Enumerable.Range(0, 8).Select(static _ => $"{Complete()}{(Picker.RandomlevelDetails.Count > 0 ? "*" : "")}");

        Assert.Equal("1_1 3_1 3_2 3_4 3_1* 3_2* 3_4* 3_1*", string.Join(' ', given));
    }

    [Fact]
    public void An_unfinished_set_comes_again_and_each_kind_has_its_own_first()
    {
        Complete();

        Assert.Equal([new(3, 1), new(3, 1), new LevelSlot(1, 1)], new[] { Five, Five, TournamentTypes.Level_10 }.Select(Picker.GetNewLevelSlotId));
    }

    [Fact]
    public void An_unfinished_set_that_is_no_longer_shipped_gives_way_to_the_next()
    {
        Complete();
        _world.Preferences.SetString("lastplayed_Level_5", "3_3");

        Assert.Equal(new LevelSlot(3, 1), Picker.GetNewLevelSlotId(Five));
    }

    [Fact]
    public void A_shuffled_set_opens_easily_and_marks_the_position_of_one_hard_level()
    {
        for (int i = 0; i < 4; i++)
            Complete();
        HashSet<(int First, int Hard)> seen = [];

        for (int i = 0; i < 40; i++)
        {
            Picker.GetHardLevelDetails(Complete(), Five);
            var order = Picker.RandomlevelDetails;
            Assert.Equal([1, 2, 3, 4, 5], order.Values.Order());
            seen.Add((order[1], order[Assert.Single(Picker.HardLevels)]));
        }

        Assert.Equal([(2, 3), (2, 5), (4, 3), (4, 5)], seen.Order());
    }

    [Fact]
    public void The_list_that_both_kinds_once_shared_is_taken_over()
    {
        _world.Preferences.SetString("Slot_3", "3_1:3_2");
        Complete();

        Assert.Equal(new LevelSlot(3, 4), Complete());
        Assert.Equal("3_1:3_2", _world.Preferences.GetString("Slot_Level_10_3"));
    }

    [Fact]
    public void Every_shipped_set_has_its_last_level_in_both_variants()
    {
        var sets = TournamentLevelsManager.Load(_world.Content).lstAllSlots.SelectMany(static range => range.lstSlotDetails.Select(set => (range.seqId, set))).ToList();

        Assert.NotEmpty(sets);
        foreach (var (group, set) in sets)
        {
            int levels = LevelTournament.LevelsOf(set.tournamentType);
            string name = $"Level-{levels}_{levels}-p{set.slotId}-s{group}";
            Assert.True(AssetBundleLoader.LoadEventLevel(name) is not null && AssetBundleLoader.LoadEventLevel(name + "-upper") is not null, name);
        }
    }

    private static LevelSlotsDetails Set(int id)
        => new(id, Five, [new("2,4", LevelDifficulty.EasyMedium), new("3", LevelDifficulty.Hard), new("5", LevelDifficulty.MediumPlus)]);

    private static LevelSlot Complete()
    {
        var slot = Picker.GetNewLevelSlotId(Five);
        Picker.ReleaseLevelSlot(Five);
        return slot;
    }
}
