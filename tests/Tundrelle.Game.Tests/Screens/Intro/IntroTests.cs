using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Intro;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Map.Buttons;
using Tundrelle.Game.Tests.Screens.Hud;

namespace Tundrelle.Game.Tests.Screens.Intro;

public sealed class IntroTests
{
    private const string Row = "<BlockTag>46,46,46,46,46,46</BlockTag>";

    [Theory]
    [InlineData(46, "BoostScreen")]
    [InlineData(0, EpisodeScreenManager.ScreenName)]
    public void The_intro_level_is_stored_with_three_stars_and_leads_straight_to_the_map(int centreCell, string lastWindow)
    {
        var game = Start(centreCell);
        game.World.Preferences.SetInt("Level1PlayedFirstTime", 1);
        game.PressBack();
        Assert.False(LevelScreen.Hud.IsSettingsOpen);
        LevelScreen.Win();
        game.World.RunUntil(static () => LevelScreen.Top != "GamePlay", 30);
        Assert.Equal((EpisodeScreenManager.ScreenName, centreCell != 0), (LevelScreen.Top, EpisodeScreenManager.IntroAnimationRunning));
        MapEvents.Current.PopupSources.Clear();

        game.WaitForInput(lastWindow);
        var record = UserProfile.instance!.GetLevelData(1, "")!;
        Assert.Equal((3, 60_000, 2), (record.LevelStar, record.LevelScore, UserProfile.lastUnlokedLevel));
        Assert.True(EpisodeScreen.instance!.scroll.ButtonOf(1)!.Get<LevelButton>()!.StarAt(2).Active);
        Assert.Equal((2, 50000), (game.World.Preferences.GetInt("Level1PlayedFirstTime"), Constants.introLevelNo));
        Assert.Null(stateStarAnim.instance);
        Assert.Equal(0, game.World.Log.ErrorCount);
    }

    [Fact]
    public void The_intro_level_started_from_the_map_returns_to_it()
    {
        var game = MapLoop.OnMap();
        Constants.introLevelNo = 1;
        game.Play(1);
        Assert.False(EpisodeScreen.instance?.Object.IsActiveInScene == true);
        LevelScreen.Win();
        game.WaitForInput("BoostScreen");
        Assert.Equal((2, 3, 0), (UserProfile.CurrentLevel, UserProfile.instance!.GetLevelData(1, "")!.LevelStar, game.World.Log.ErrorCount));
    }

    [Theory]
    [InlineData(1, "single-layer", -4.18f)]
    [InlineData(2, "Jelly", 0)]
    public void Only_the_intro_level_has_its_own_jelly_and_depth_of_dimming(int introLevel, string jelly, float depth)
    {
        Start(43, introLevel, isSeen: true);
        var board = LevelScreen.Board;
        Assert.EndsWith(jelly, board.CellAt(3, 3)!._BlockInnerSprite!.PictureName);
        board.BlackBgAnim();
        Assert.Equal(depth, board.Object.Find("BlackBg(Clone)")!.LocalPosition.Z);
    }

    /// <summary>Plays a board of six by six as level 1. The winning move leaves three moves.</summary>
    private static LevelScreen Start(int centreCell, int introLevel = 1, bool isSeen = false)
    {
        string file = Path.GetTempFileName();
        File.WriteAllText(file, $"""
            <Level>
              <Block>{Row}{Row}{Row}<BlockTag>46,46,46,{centreCell},46,46</BlockTag>{Row}{Row}</Block>
              <Candy>{string.Concat(Enumerable.Repeat("<CandyTag>0,0,0,0,0,0</CandyTag>", 6))}</Candy>
              <NoOfColors>5</NoOfColors><Mode>Moves</Mode><NoOfMoves>4</NoOfMoves><Star>100000,200000,300000</Star>
              <Objectives>False,False,True</Objectives><Orders><No>1</No><Counts>7</Counts></Orders>
            </Level>
            """);
        try
        {
            return new LevelScreen(levelFile: file, isSeen: isSeen, addFeature: () => Constants.introLevelNo = introLevel);
        }
        finally
        {
            File.Delete(file);
        }
    }
}
