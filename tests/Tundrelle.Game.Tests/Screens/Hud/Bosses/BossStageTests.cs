using System.Numerics;
using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Sounds;
using Tundrelle.Engine.Storage;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud.Bosses;
using Tundrelle.Game.Screens.Hud.Goals;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Tests.Board.Elements;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Tests.Screens.Hud;

public sealed class BossStageTests : ISoundOutput
{
    private readonly List<string> _heard = [];
    private readonly LevelScreen _screen;

    public BossStageTests() => _screen = new(levelFile: ContentRoot.File("levels/samples/mole.xml"), soundOutput: this);

    public float Volume { get; set; }

    private static BossStage Stage => LevelScreen.Hud.BossStage!;

    private static Skeleton Mole => ((MoleAnimationController)Stage.Character!).Body!;

    ISoundVoice? ISoundOutput.Start(string file, float volume, bool loops)
    {
        _heard.Add(Path.GetFileName(file));
        return null;
    }

    [Fact]
    public void The_mole_charges_keeps_his_charge_through_a_blow_throws_and_is_stunned()
    {
        var board = LevelScreen.Board;
        WaitFor("Mole_Come_On", "Mole_Idle");
        board.PassMove();
        WaitFor("Mole_Object_Creat_loop");
        board.Mole().reduceMoleHealth(1);
        WaitFor("Mole_Hit_loop_Power_Creating", "Mole_Object_Creat_loop");
        Assert.Equal("99 %", Stage.HealthBar!.Text!.Text);

        board.setVarBeforeMove();
        board.Start(board.afterMove(countMove: true, affected: true));
        WaitFor("Mole_Object_Creat_Aim", "Mole_Object_Throw", "Mole_Object_reverse", "Mole_Laugh", "Mole_Idle");
        board.Start(board.Mole().OnRocketPopPower());
        WaitFor("Mole_Blast", "Mole_Dizziness_loop");
        board.PassMove();
        WaitFor("Mole_Dizziness_reverse", "Mole_Idle");
    }

    [Fact]
    public void A_window_that_turns_while_he_shakes_the_screen_has_the_board_in_its_place()
    {
        TurnTo(1280, 720);
        var place = Stage.BoardRoom!.Position;
        TurnTo(720, 1280);
        Stage.Shake();
        _screen.World.Run(0.1);
        Stage.Shake();
        _screen.World.Run(0.1);
        TurnTo(1280, 720);
        Assert.Equal(place, Stage.BoardRoom!.Position);

        void TurnTo(int width, int height)
        {
            _screen.World.View.WindowSize = new(width, height);
            _screen.World.Run(1);
        }
    }

    [Theory]
    [InlineData("mole")]
    [InlineData("rocket")]
    public void Cells_hide_the_foot_of_his_hill(string sample)
    {
        _ = new LevelScreen(isSeen: true, levelFile: ContentRoot.File($"levels/samples/{sample}.xml"));
        var hill = Stage.Hill!;
        var ground = LevelScreen.Board.Cells.Where(static cell => cell._BlockType.HasGround).Select(static cell => cell._Block).ToList();
        float halfCell = GamePlay.ObjectBaseScale * ground[0].Parent!.WorldScale.X / 2;
        foreach (float x in new[] { hill.Rect!.Min.X, 0, hill.Rect.Max.X })
        {
            var foot = hill.ToWorld(new Vector3(x, hill.Rect.Min.Y, 0));
            Assert.Contains(ground, block => Vector2.Distance(block.Position.AsVector2(), foot.AsVector2()) < halfCell * 1.02f);
        }
    }

    [Fact]
    public void His_hill_is_no_dome_behind_a_narrow_tower()
    {
        string file = Path.GetTempFileName();
        File.WriteAllText(file, File.ReadAllText(ContentRoot.File("levels/samples/mole.xml")).Replace("0,46,46,46,46,46,46,0", "0,0,0,46,46,0,0,0"));
        _ = new LevelScreen(isSeen: true, levelFile: file);
        File.Delete(file);

        float cell = GamePlay.ObjectBaseScale * LevelScreen.Board.CellAt(0, 0)!._Block.Parent!.WorldScale.X;
        Assert.Equal(5, Stage.Hill!.Rect!.Size.X * Stage.Hill.WorldScale.X / cell, 0.01);
    }

    [Fact]
    public void In_a_square_window_he_stands_beside_the_board_and_leaves_it_large()
    {
        var view = _screen.World.View;
        view.WindowSize = new Vector2(800, 800);
        _screen.World.Run(1);
        var corner = LevelScreen.Board.CellAt(0, 0)!._Block;
        float cell = GamePlay.ObjectBaseScale * corner.Parent!.WorldScale.X;
        Assert.InRange(cell * view.PixelsPerUnit, 56, 70);
        Assert.InRange(Stage.Holder!.Position.X, cell - view.HalfWidth, corner.Position.X - cell);
    }

    [Fact]
    public void His_head_stands_before_the_colours_that_hurt_him()
    {
        var panel = LevelScreen.Hud.GoalPanel!.Get<ObjectivePanel>()!;
        Assert.True(panel.BossSign!.Object.IsActiveInScene);
        Assert.All(panel.Goals, static slot => Assert.True(slot.HitsBoss));

        _ = new LevelScreen(level: 1);
        Assert.False(LevelScreen.Hud.GoalPanel!.Get<ObjectivePanel>()!.BossSign!.Object.Active);
    }

    [Fact]
    public void The_tick_for_a_beaten_boss_is_on_his_head()
    {
        var panel = LevelScreen.Hud.GoalPanel!.Get<ObjectivePanel>()!;
        LevelScreen.Hud.TickGoal(Objective.FirstBoss);
        Assert.True(panel.BossSign!.Check!.Active);
        Assert.All(panel.Goals, static slot => Assert.False(slot.Check!.Active));
    }

    [Fact]
    public void The_colours_that_hurt_him_pulse_on_the_wall_every_eleven_seconds()
    {
        var goals = LevelScreen.Hud.GoalPanel!.Get<ObjectivePanel>()!.Goals;
        for (int pulse = 0; pulse < 3; pulse++)
        {
            Assert.True(_screen.World.RunUntil(() => goals.Any(static slot => slot.Object.LocalScale.X > 1.2f), 12));
            _screen.World.Run(5);
        }
    }

    [Fact]
    public void He_shouts_once_while_he_jumps_over_a_loss()
    {
        LevelScreen.Lose();
        WaitFor("Mole_Cheer_Jump");
        _screen.World.Run(2);
        Assert.Equal("Mole_Cheer_Jump", Mole.CurrentClip);
        Assert.Single(_heard, static file => file.StartsWith("_mole_LevelFailedmolehappy", StringComparison.Ordinal));
    }

    [Fact]
    public void He_groans_again_when_a_later_move_hits_him_dizzy()
    {
        WaitFor("Mole_Come_On", "Mole_Idle");
        Hit(8);
        WaitFor("Mole_Dizziness_loop");
        Assert.Equal(1, Heard("_mole_Dizziness"));
        Hit(1);
        WaitFor("Mole_Hit_start", "Mole_Dizziness_loop");
        _screen.World.Run(0.1);
        Assert.Equal(2, Heard("_mole_Dizziness"));

        static void Hit(double health)
        {
            LevelScreen.Board.setVarBeforeMove();
            LevelScreen.Board.Mole().TotalReducedMoleHealth = health;
            LevelScreen.Board.Mole().reduceMoleHealth(health);
        }
    }

    [Fact]
    public void No_two_blows_in_a_row_sound_the_same()
    {
        var screen = new LevelScreen(isSeen: true, levelFile: ContentRoot.File("levels/samples/mole.xml"), soundOutput: this);
        foreach (var cell in LevelScreen.Board.Cells.Where(static cell => cell._Candy is { IsPlain: true }).Take(30))
        {
            LevelScreen.Board.Mole().Catch(cell, cell._Candy!);
            screen.World.Run(0.1);
        }
        screen.World.Run(1);
        var punches = _heard.Where(static file => file.StartsWith("_mole_Punch", StringComparison.Ordinal)).ToList();
        Assert.Equal(30, punches.Count);
        Assert.DoesNotContain(punches.Zip(punches.Skip(1)), static pair => pair.First == pair.Second);
    }

    [Fact]
    public void His_throw_sounds_when_his_arm_swings_back()
    {
        WaitFor("Mole_Come_On", "Mole_Idle");
        LevelScreen.Board.PassMove();
        LevelScreen.Board.setVarBeforeMove();
        LevelScreen.Board.Start(LevelScreen.Board.afterMove(countMove: true, affected: true));
        WaitFor("Mole_Object_Throw");
        _screen.World.Run(0.3);
        Assert.Equal(0, Heard("_mole_Throw_Power"));
        WaitFor("Mole_Object_reverse");
        _screen.World.Run(0.1);
        Assert.Equal(1, Heard("_mole_Throw_Power"));
    }

    [Fact]
    public void A_power_that_is_armed_as_he_arrives_keeps_its_music()
    {
        UserProfile.instance!.AddPowers(PowerId.Hammer, 1, PowerSetOperation.PurchasedByCoin);
        LevelScreen.Board.Powers.Press(PowerId.Hammer);
        _screen.World.Run(4);
        Assert.Equal("powerBgSound", Music);
        LevelScreen.Hud.PlayBossMusic();
        _screen.World.Run(4);
        Assert.Equal("powerBgSound", Music);
        LevelScreen.Board.Powers.Press(PowerId.Hammer);
        _screen.World.Run(4);
        Assert.Equal("MoleBgSound", Music);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_jingle_of_a_loss_follows_the_switch_for_music(bool hasMusic)
    {
        AudioManager.SetMusicStatus(hasMusic);
        AudioManager.SetSoundStatus(!hasMusic);
        LevelScreen.Lose();
        _screen.WaitFor("LevelFail");
        Assert.Equal(hasMusic ? 1 : 0, Heard("LevelFailedSound"));
    }

    [Fact]
    public void He_cheers_at_a_loss_and_is_there_once_and_whole_for_the_next_try()
    {
        Assert.False(LevelScreen.Hud.GirlFrame!.IsActiveInScene);
        LevelScreen.Board.Mole().reduceMoleHealth(30);
        LevelScreen.Lose();
        WaitFor("Mole_Cheer_Jump");
        _screen.WaitFor("LevelFail");
        _screen.Click("btn-replay");
        _screen.WaitForBoard();

        Assert.Single(Stage.Holder!.Children);
        Assert.Equal("100 %", Stage.HealthBar!.Text!.Text);
    }

    [Fact]
    public void After_his_fall_the_girl_and_the_boards_room_are_back_in_the_next_level()
    {
        Assert.True(Stage.BoardRoom!.Rect!.Size.Y < Stage.BoardRoom.Parent!.Rect!.Size.Y);
        LevelScreen.Board.Mole().reduceMoleHealth(100);
        WaitFor("Mole_Fall_Down");
        _screen.WaitFor("LevelComplete");
        Assert.True(LevelLauncher.PlayAlone(2));
        _screen.WaitForBoard();

        Assert.Null(Stage.Character);
        Assert.True(LevelScreen.Hud.GirlFrame!.IsActiveInScene);
        Assert.Equal(Stage.BoardRoom.Parent.Rect.Size, Stage.BoardRoom.Rect.Size);
    }

    private static string Music => LevelScreen.Hud.gameplayBG!.Clip!.Name;

    private int Heard(string sound) => _heard.Count(file => file.StartsWith(sound + ".", StringComparison.Ordinal));

    private void WaitFor(params string[] clips)
    {
        foreach (string clip in clips)
            Assert.True(_screen.World.RunUntil(() => Mole.CurrentClip == clip, 10), $"{clip} never played, but {Mole.CurrentClip} does");
    }
}
