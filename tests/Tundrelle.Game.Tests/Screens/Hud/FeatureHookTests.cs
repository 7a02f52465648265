using Tundrelle.Engine.Routines;
using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Board.Lessons;
using Tundrelle.Game.Board.State;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Screens.Hud;

public class FeatureHookTests
{
    private readonly List<string> _heard = [];

    [Fact]
    public void A_feature_hears_the_start_and_a_won_level_in_order()
    {
        var game = new LevelScreen(addFeature: Listen);
        Assert.Equal(["session 1", "loaded", "set up", "started", "ready", "goals", "opened"], _heard);

        _heard.Clear();
        LevelScreen.Win();
        game.WaitFor("LevelComplete");
        Assert.Equal(["closing", "first win, stored 0", "won"], _heard);
        Assert.Equal(4, UserProfile.instance!.GetLevelData(1, "")!.LikeStatus);
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(3, false)]
    public void A_replay_is_no_first_win_and_reports_only_new_stars(int starsBefore, bool isRaised)
    {
        var game = new LevelScreen(addFeature: Listen);
        var profile = UserProfile.instance!;
        profile.UpdateLevelData(profile.GetLevelData(1, "")! with { LevelScore = 10, LevelStar = starsBefore }, doSaveXML: true, "");
        _heard.Clear();
        LevelScreen.Win();
        game.WaitFor("LevelComplete");
        Assert.Equal(isRaised ? ["closing", "1 to 3 stars", "won"] : ["closing", "won"], _heard);
    }

    [Fact]
    public void A_lesson_holds_the_boosters_back_and_decides_which_swaps_are_made()
    {
        var game = new LevelScreen(addFeature: Listen);
        var lesson = new Lesson();
        var booster = PowerDetails.Free(GameRewardType.Rainbow);
        LevelEvents.Current.ChooseLesson = _ => lesson;
        LevelEvents.Current.Started += board => board.Session.powerDetails.Add(booster);
        _heard.Clear();
        LevelLauncher.PlayAgainAlone();
        game.World.Run(8);
        Assert.Contains("opened", _heard);
        Assert.True(booster.isGetFreePower);

        InputController.instance.EnableInput();
        var finder = new MoveFinder(LevelScreen.Board);
        finder.Search(oneSpecialIsEnough: false);
        var move = finder.NormalMatchProbability[0];
        ulong before = StateHash.Of(LevelScreen.Board);
        game.Drag(move.CurrentBlock._Block.Position, move.SwapingBlock!._Block.Position);
        game.World.Run(3);
        Assert.Equal(before, StateHash.Of(LevelScreen.Board));
        Assert.Empty(lesson.Cues);

        lesson.Allowed = move.CurrentBlock;
        game.Drag(move.CurrentBlock._Block.Position, move.SwapingBlock._Block.Position);
        game.World.RunUntil(static () => InputController.canInput);
        Assert.Equal(1, LevelScreen.Board.Counters.MovesMade);
        Assert.Equal([LessonCue.SwapBegan, LessonCue.MoveEnded], lesson.Cues);
    }

    [Theory]
    [InlineData(true, "GamePlay")]
    [InlineData(false, "LevelComplete")]
    public void A_feature_opens_its_own_result_for_its_own_levels(bool applies, string top)
    {
        var exit = new Exit(applies);
        var game = new LevelScreen(addFeature: () => LevelScreenEvents.Current.Exits.Add(exit));
        LevelScreen.Win();
        Assert.True(game.World.RunUntil(static () => GamePlay.instance is null));
        Assert.Equal((applies, top), (exit.IsOpened, LevelScreen.Top));
    }

    [Fact]
    public void A_feature_can_keep_the_drawer_shut_when_the_focus_goes()
    {
        var game = new LevelScreen(addFeature: static () => LevelScreenEvents.Current.PauseVetoes.Add(static () => true));
        game.World.SetFocus(false);
        Assert.False(LevelScreen.Hud.IsSettingsOpen);
    }

    private void Listen()
    {
        SessionManager.SessionBegan += number => _heard.Add($"session {number}");
        UserProfile.Loaded += () => _heard.Add("loaded");
        UserProfile.Ready += () => _heard.Add("ready");
        LevelScreenEvents.Current.SetUp += _ => _heard.Add("set up");
        LevelScreenEvents.Current.GoalsShown += _ => _heard.Add("goals");
        var level = LevelEvents.Current;
        level.Started += _ => _heard.Add("started");
        level.Opened += _ => _heard.Add("opened");
        level.ClosingBegan += _ => _heard.Add("closing");
        level.FirstWin += win =>
        {
            _heard.Add($"first win, stored {UserProfile.instance!.GetLevelData(1, "")!.LevelScore}");
            win.Record.LikeStatus = 4;
        };
        level.StarsRaised += win => _heard.Add($"{win.StarsBefore} to {win.Stars} stars");
        level.Won += _ => _heard.Add("won");
    }

    private sealed class Lesson : ILesson
    {
        public BlockManager? Allowed { get; set; }

        public List<LessonCue> Cues { get; } = [];

        public IEnumerator<Wait> Begin() { yield break; }

        public bool Allows(BlockManager cell, BlockManager? other) => cell == Allowed;

        public void Notice(LessonCue cue, BlockManager? cell) => Cues.Add(cue);
    }

    private sealed class Exit(bool applies) : RegularExit
    {
        public bool IsOpened { get; private set; }

        public override bool Applies => applies;

        public override void OpenWin(LevelData record) => IsOpened = true;
    }
}
