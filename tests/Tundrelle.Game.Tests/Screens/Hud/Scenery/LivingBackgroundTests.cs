using System.Numerics;
using Tundrelle.Engine;
using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Effects;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Screens.Hud.Scenery;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Screens.Hud.Scenery;

public class LivingBackgroundTests
{
    [Fact]
    public void It_moves_in_few_frames_beside_the_board_and_rests_behind_it_and_under_a_window()
    {
        var world = new LevelScreen(level: 24, isSeen: true).World;
        var parts = world.Root.GetAllBelow<BackgroundPart>().ToArray();

        object[] before = Poses();
        int changes = 0;
        for (int step = 0; step < 60; step++)
        {
            object[] last = Poses();
            world.Step();
            changes += Poses().SequenceEqual(last) ? 0 : 1;
        }
        var moved = parts.Where((part, index) => !Pose(part).Equals(before[index])).ToArray();

        Assert.Equal(15, changes);
        Assert.NotEmpty(moved);
        Assert.True(moved.Length < parts.Length);
        Assert.All(moved, static part => Assert.Null(LevelScreen.Board.CellAt(part.HomeInWorld)));

        StackManager.instance.SpawnUIScreen("CommonPopup");
        before = Poses();
        world.Run(1);
        Assert.Equal(before, Poses());

        object[] Poses() => [.. parts.Select(Pose)];
    }

    [Fact]
    public void A_boat_shows_beside_the_board_and_not_where_the_frame_would_cut_it_off()
    {
        var world = new LevelScreen(level: 24, isSeen: true).World;
        var boat = world.Root.GetAllBelow<BackgroundPart>(alsoInactive: true).First(static part => part.StandsClear);
        // The place beside the board lies outside the window.
        boat.GivesWay = false;
        var cell = LevelScreen.Board.Cells.First(static cell => cell._BlockType.HasGround)._Block.Position;
        Assert.False(ShowsAt(cell));
        Assert.True(ShowsAt(cell - 20 * Vector3.UnitX));

        bool ShowsAt(Vector3 place)
        {
            boat.Object.Position = place;
            boat.KeepClearOf(LevelScreen.Board);
            return boat.Object.Active;
        }
    }

    [Fact]
    public void A_balloon_shows_neither_behind_the_landmark_nor_cut_in_half_by_the_windows_edge()
    {
        var world = new LevelScreen(level: 120, isSeen: true).World;
        var balloons = world.Root.GetAllBelow<BackgroundPart>().Where(static part => part.GivesWay).ToList();
        Assert.NotEmpty(balloons);
        Assert.All(balloons, balloon => Assert.True(Math.Abs(balloon.HomeInWorld.X) < world.View.HalfWidth));

        var place = new Vector2(balloons[0].HomeInWorld.X, balloons[0].HomeInWorld.Y);
        Assert.False(ShowsBehind(place));
        Assert.True(ShowsBehind(place + 5 * Vector2.UnitX));

        bool ShowsBehind(Vector2 landmark)
        {
            balloons[0].KeepClearOf(LevelScreen.Board, (landmark - new Vector2(0.1f), landmark + new Vector2(0.1f)));
            return balloons[0].Object.Active;
        }
    }

    [Theory]
    [InlineData(85)]
    [InlineData(245)] // mirrored
    public void Of_two_windmills_only_the_one_right_of_the_board_shows(int level)
    {
        var world = new LevelScreen(level: level, isSeen: true).World;
        var mills = world.Root.GetAllBelow<BackgroundPart>(alsoInactive: true).Where(static part => part.IsRightOfBoard).ToList();
        Assert.Equal(2, mills.Count);
        foreach (var mill in mills)
        {
            // In upright windows both lie outside.
            mill.GivesWay = false;
            mill.KeepClearOf(LevelScreen.Board);
        }
        Assert.True(Assert.Single(mills, static mill => mill.Object.Active).HomeInWorld.X > 0);
    }

    [Fact]
    public void A_train_comes_through_its_place_halfway_and_vanishes_with_its_steam_and_its_lights()
    {
        var world = new LevelScreen(level: 145, isSeen: true).World;
        var train = world.Root.GetAllBelow<PassingPart>().First(static part => part.Get<OpacityGroup>() is not null);

        train.Pose(PhaseStart() + train.Seconds / 2);
        Assert.True((train.Object.Position - train.HomeInWorld).Length() < 0.01f);
        Assert.Equal(1, train.Get<OpacityGroup>()!.Alpha);

        train.Pose(PhaseStart() + train.Seconds + train.Pause / 2);
        Assert.Equal(0, train.Get<OpacityGroup>()!.Alpha);

        float PhaseStart() => (1 - train.Phase) * (train.Seconds + train.Pause);
    }

    [Fact]
    public void While_the_player_thinks_the_level_changes_only_in_calm_steps()
    {
        var world = new LevelScreen(level: 24, isSeen: true).World;
        world.Run(1.5);
        for (int step = 0; step < 60; step++)
        {
            string[] before = Visuals();
            world.Step();
            if (!world.IsCalmStep)
                Assert.Equal(before, Visuals());
        }

        string[] Visuals() => [.. world.Root.GetAllBelow<Visual>().Select(Look)];
    }

    [Fact]
    public void A_world_without_a_window_makes_none_of_it()
        => Assert.Null(new LevelScreen(level: 24).World.Root.GetBelow<BackgroundPart>());

    private static string Look(Visual visual)
    {
        string parts = visual switch
        {
            Skeleton girl => string.Join(' ', girl.Pictures.ToArray()),
            ParticleEmitter glitter => string.Join(' ', glitter.Particles.ToArray().Select(static particle => (particle.Place, particle.Size))),
            Sprite candy => $"{candy.Offset} {candy.Stretch} {candy.Tilt}",
            _ => "",
        };
        return $"{visual} {visual.Object.Position} {visual.Object.Angle} {visual.Object.WorldScale} {visual.Color} {parts}";
    }

    private static object Pose(BackgroundPart part)
        => (part.Object.LocalPosition, part.Object.LocalAngle, part.Object.LocalScale, part.Get<PictureVisual>()?.Alpha);
}
