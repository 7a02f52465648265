using System.Numerics;
using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Sounds;
using Tundrelle.Engine.Storage;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Screens.Hud.Bosses;
using Tundrelle.Game.Tests.Board.Elements;

namespace Tundrelle.Game.Tests.Screens.Hud;

public sealed class YetiStageTests : ISoundOutput
{
    private readonly List<string> _heard = [];

    public float Volume { get; set; }

    private static Skeleton Yeti => ((YetiAnimationController)LevelScreen.Hud.BossStage!.Character!).Body!;

    ISoundVoice? ISoundOutput.Start(string file, float volume, bool loops)
    {
        _heard.Add(Path.GetFileName(file).Split('.')[0]);
        return null;
    }

    [Fact]
    public void The_yeti_keeps_his_snowball_through_a_blow_throws_it_and_cheers_at_a_loss()
    {
        var screen = new LevelScreen(levelFile: ContentRoot.File("levels/samples/snow.xml"));
        var board = LevelScreen.Board;
        board.PassMove();
        board.PassMove();
        board.PassMove();
        WaitFor(screen, Yeti, "Yeti_Power_Create_loop_Small");
        board.Yeti().reduceMoleHealth(1);
        WaitFor(screen, Yeti, "Yeti_Hit_loop_Small_Power_Pose", "Yeti_Hit_loop_Small_Power_Reverse", "Yeti_Power_Create_loop_Small");

        board.setVarBeforeMove();
        board.Start(board.afterMove(countMove: true, affected: true));
        WaitFor(screen, Yeti, "Yeti_Aim_Small", "Yeti_Object_Throw_Small", "Yeti_Laugh", "Yeti_Idle", "Yeti_See_Right_Left", "Yeti_Idle_Jump_On_Stage");
        LevelScreen.Lose();
        WaitFor(screen, Yeti, "Yeti_Cheer_Jump");
    }

    [Fact]
    public void A_snowball_lands_as_large_beside_the_cells_in_a_wide_window_as_in_an_upright_one()
    {
        Assert.Equal(Size(720, 1280), Size(1280, 720), 0.01f);

        static float Size(int width, int height)
        {
            var screen = new LevelScreen(isSeen: true, levelFile: ContentRoot.File("levels/samples/snow.xml"));
            screen.World.View.WindowSize = new Vector2(width, height);
            screen.World.Run(1);
            var board = LevelScreen.Board;
            for (int move = 0; move < 3; move++)
                board.PassMove();
            board.setVarBeforeMove();
            board.Start(board.afterMove(countMove: true, affected: true));
            SceneObject? ball = null;
            Assert.True(screen.World.RunUntil(() => (ball = screen.World.Root.FindBelow("yeti-magic-balls", alsoInactive: false)) is not null, 10));
            float size = 0;
            Assert.True(screen.World.RunUntil(() =>
            {
                if (ball!.IsActiveInScene)
                    size = ball.WorldScale.X / board.Object.WorldScale.X;
                return !ball.IsActiveInScene;
            }, 5));
            return size;
        }
    }

    [Fact]
    public void He_cries_out_and_falls_with_his_own_voice()
    {
        var screen = new LevelScreen(levelFile: ContentRoot.File("levels/samples/snow.xml"), soundOutput: this);
        _heard.Clear();
        LevelScreen.Board.Yeti().reduceMoleHealth(100);
        screen.WaitFor("LevelComplete");
        Assert.Equal(["YetiRocketHitSound", "YetiDefeatSound", "YetiFallSound", "YetiLandSound"], _heard.Where(static sound => sound.Contains("mole") || sound.Contains("Yeti")));
    }

    [Fact]
    public void Cat_and_panda_take_turns_and_show_only_for_table_orders()
    {
        var screen = new LevelScreen();
        var hud = LevelScreen.Hud;
        Assert.Same(hud.Cat, hud.CatAndPandaCharacter);
        Assert.False(hud.Cat!.Object.IsActiveInScene);

        LevelScreen.Board.Rules.Open(Objective.Orders);
        LevelScreen.Board.Rules.orderNo.Add(33);
        LevelScreen.Board.Rules.orderCounts.Add(1);
        hud.ShowLevel(LevelScreen.Board);
        Assert.Equal((false, true), (hud.Cat.Object.IsActiveInScene, hud.Panda!.Object.IsActiveInScene));

        var panda = hud.Panda.Get<Skeleton>()!;
        hud.Start(hud.ShowFailure());
        WaitFor(screen, panda, "Panda Sad");
        hud.OnGameRescueFinished(rescueStatus: true, isFromSpin: true);
        WaitFor(screen, panda, "Panda Sad Reverse", "panda_Happy", "panda idle");

        hud.isPowerInUse = true;
        hud.CheerMascot();
        WaitFor(screen, panda, "panda_Happy", "panda idle");
    }

    private static void WaitFor(LevelScreen screen, Skeleton character, params string[] clips)
    {
        foreach (string clip in clips)
            Assert.True(screen.World.RunUntil(() => character.CurrentClip == clip, 25), $"{clip} never played, but {character.CurrentClip} does");
    }
}
