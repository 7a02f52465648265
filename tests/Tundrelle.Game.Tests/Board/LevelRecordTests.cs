using Tundrelle.Engine.Scenes;
using Tundrelle.Game.Board.Elements.Bosses;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Profile;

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

    [Fact]
    public void A_failed_fight_records_the_health_that_the_boss_has_left()
    {
        var world = new World();
        new SceneObject(world, "profile").Add<UserProfile>();
        world.Step();
        var level = LevelDocument.OfSide(7);
        level = level with
        {
            Objectives = level.Objectives with { Set = new HashSet<Objective> { Objective.FirstBoss } },
            Bosses = new() { Mole = new() { AttackIntervals = [0], Health = 100 } },
        };
        var session = GameProcess.Begin(world, level, "test");
        Assert.True(world.RunUntil(() => session.introDone, 30));
        BossElement.Of(GamePlay.instance!)!.reduceMoleHealth(42);
        session.Object.Destroy();
        world.Step();
        Assert.EndsWith("-58%", UserProfile.instance!.GetLevelData(1, "")!.RemainingObjectives);
    }
}
