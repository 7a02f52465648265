using Tundrelle.Engine.Scenes;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Tests.Board.Elements;

namespace Tundrelle.Game.Tests.Board;

public class LevelRecordTests
{
    [Fact]
    public void Attempts_note_their_first_start_and_what_each_left_open()
    {
        var world = new World();
        new SceneObject(world, "profile").Add<UserProfile>();
        world.Step();
        for (int attempt = 0; attempt < 2; attempt++)
        {
            var level = LevelDocument.OfSide(7) with
            {
                Objectives = new LevelObjectives { Set = new HashSet<Objective> { Objective.Orders }, Orders = [new LevelOrder(0, 900), new LevelOrder(17, 30)] },
            };
            var session = GameProcess.Begin(world, level, "test");
            Assert.True(world.RunUntil(() => session.introDone, 30));
            GamePlay.instance!.Counters.Count(orderKind: 0, 900);
            GamePlay.instance.Counters.ShowColor(1);
            // The player may be on the way to another level while this one is cleared away.
            UserProfile.CurrentLevel = 2;
            session.Object.Destroy();
            world.Step();
            UserProfile.CurrentLevel = 1;
        }
        var record = UserProfile.instance!.GetLevelData(1, "")!;
        Assert.NotEqual("0", record.StartTime);
        string[] attempts = record.RemainingObjectives!.Split(';');
        Assert.Equal(2, attempts.Length);
        Assert.All(attempts, static text => Assert.EndsWith("-0_30", text));
        Assert.Equal("1", world.Preferences.GetString("lastPlayedLevel"));
    }

    [Theory]
    [InlineData("Jelly Orders Ingredients", 17, "-2_4_3")]
    [InlineData("Jelly Flower SpecialObject", 17, "-2_2_8_6")]
    [InlineData("Jelly Orders", 33, "-2;-Big_1_2, Small_1_1")]
    [InlineData("Jelly Orders", 42, "-2;-2_4_")]
    [InlineData("FirstBoss", 17, "-58%")]
    [InlineData("Orders FirstBoss", 17, "-4;-4_58%")]
    public void An_attempt_records_what_is_left_of_every_kind_of_goal(string objectives, int order, string entries)
    {
        var world = new World(new WorldOptions { Content = ShippedContent.All });
        new SceneObject(world, "profile").Add<UserProfile>();
        world.Step();
        var level = LevelDocument.FromText("1 2 3 4 5\n3 4 5 1 2\n5 1 2 3 4\n2 3 4 5 1\n42:4 48:0 48:0 2 3") with
        {
            Objectives = new LevelObjectives
            {
                Set = objectives.Split(' ').Select(Enum.Parse<Objective>).ToHashSet(), Orders = [new(order, 4)], Ingredients = 3, SpecialObjects = 6,
            },
            Objects = new() { Rings = [LargeBoard.RingAt(0, 0, 2, (1, 9), (2, 9)), LargeBoard.RingAt(0, 3, 1, (1, 9), (2, 0))] },
            Bosses = new() { Mole = new() { AttackIntervals = [0], Health = 100, Colors = [new(7, 100)] } },
        };
        var session = GameProcess.Begin(world, level, "test");
        Assert.True(world.RunUntil(() => session.introDone, 30));
        GamePlay.instance!.Elements.Boss?.reduceMoleHealth(42);
        session.Object.Destroy();
        world.Step();

        Assert.Equal(entries, UserProfile.instance!.GetLevelData(1, "")!.RemainingObjectives);
    }

    [Theory]
    [InlineData("", 1, 3)]
    [InlineData("tournament", 0, 3)]
    [InlineData("episode", 0, 0)]
    public void A_loss_after_several_rescues_is_noted_in_the_record_of_its_own_set(string set, int losses, int most)
    {
        var world = new World();
        var profile = new SceneObject(world, "profile").Add<UserProfile>();
        world.Step();
        NowPlaying.IsThemeEpisode = set == "episode";
        NowPlaying.Tournament = set == "tournament" ? new(10, 1, 1) : null;
        string theme = NowPlaying.SetName;
        if (theme.Length > 0)
            profile.GetThemeLevelDetails(theme);
        UserProfile.CurrentLevel = 4;
        var session = GameProcess.Begin(world, LevelDocument.OfSide(7), "test");
        Assert.True(world.RunUntil(() => session.introDone, 30));
        session.isRescueUsedCount = 3;
        session.Lose();

        var record = profile.GetLevelData(4, theme)!;
        Assert.Equal((losses, most), (record.MultipalRescue, record.MaxRescueCount));
        Assert.Equal(theme.Length == 0, profile.GetLevelData(4, "") is not null);
    }
}
