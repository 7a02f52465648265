using System.Numerics;
using Tundrelle.Engine.Scenes;
using Tundrelle.Game.Board;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Screens.Tips;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Screens.Tips;

public class LoadingTipTests
{
    [Fact]
    public void The_lowest_tip_wins_and_bad_rows_are_passed_over_and_named()
    {
        var table = TipTable.Read("4,7\n4,3,note\n4,9\n 12 , +5\r\n\r\n1,\nlevel,tip\n13,43\n14,0\n150\n16,2", "tips.csv");
        Assert.Equal([3, 5, null, null, null, 2], new[] { 4, 12, 13, 14, 150, 16 }.Select(table.TipOf));
        Assert.Equal([7, 8, 9, 10], table.Faults.Select(static fault => fault.Line));
    }

    [Theory]
    [InlineData(7, false, "hint_11")]
    [InlineData(8, true, "hint_7")]
    [InlineData(24, true, "hint_18")]
    public void The_loading_screen_shows_the_card_of_the_level_and_removes_it(int level, bool isSpecial, string card)
    {
        var game = new LevelScreen(level: 1);
        (UserProfile.CurrentLevel, NowPlaying.IsThemeEpisode) = (level, isSpecial);
        var shown = Show();
        Assert.Equal(card, shown.Name);
        game.World.Run(1.7);
        Assert.False(InputController.canInput);
        game.World.Run(0.2);
        Assert.True(InputController.canInput);
        Assert.True(shown.IsDestroyed);
    }

    [Theory]
    [InlineData(7)]
    [InlineData(16)] // It repeats the tip of level 6.
    public void A_level_opens_as_soon_whether_its_tip_is_new_or_not(int level)
    {
        var game = MapLoop.OnMap(level);
        double start = game.World.Time;
        LevelLauncher.Play(level);
        Assert.True(game.World.RunUntil(static () => GameProcess.instance!.introDone, 10));
        Assert.Equal(6.3, game.World.Time - start, 0.2);
    }

    [Fact]
    public void A_level_without_a_row_may_get_any_card()
    {
        var game = new LevelScreen(level: 1);
        UserProfile.CurrentLevel = 99999;
        var seen = new HashSet<string>();
        for (int showing = 0; showing < 1000 && seen.Count < 45; showing++)
        {
            seen.Add(Show().Name);
            GameUIController.instance.loadingHintScreen!.Object.Active = false;
            game.World.Step();
        }
        Assert.Equal(45, seen.Count);
    }

    [Fact]
    public void The_mines_picture_follows_the_window_and_takes_its_own_size()
    {
        var game = new LevelScreen(level: 1, isSeen: true);
        game.WaitForBoard();
        var hint = game.World.Spawn(LoadingTip.Cards + "hint_2").GetBelow<CherryMineHint>()!;
        Assert.NotEqual(hint.cherryMineP!.Size, hint.cherryMineL!.Size);
        foreach (var (window, picture) in new[] { (new Vector2(1280, 720), hint.cherryMineL), (new Vector2(720, 1280), hint.cherryMineP) })
        {
            game.World.View.WindowSize = window;
            game.World.Run(0.3);
            Assert.Same(picture, hint.imgToSet!.Picture);
            Assert.Equal(picture.Size, hint.imgToSet.Object.Rect!.Size);
        }
    }

    private static SceneObject Show()
    {
        GameUIController.instance.showLoadingHintScreen(1.5f, false);
        return GameUIController.instance.loadingHintScreen!.Get<LoadingTip>()!.tipObj!;
    }
}
