using Tundrelle.Engine.Scenes;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Board.LevelEnd;

public class LevelEndTests
{
    private readonly World _world = new();
    private LevelData? _won;
    private bool _lost;

    private GamePlay Open(LevelLimits? limits = null)
    {
        LevelEvents.Current.Won += won => _won = won;
        LevelEvents.Current.Lost += () => _lost = true;
        var level = LevelDocument.OfSide(9);
        GameProcess.Begin(_world, level with { Limits = limits ?? level.Limits }, "test");
        Assert.True(_world.RunUntil(() => GameProcess.instance!.introDone, 20));
        return GamePlay.instance!;
    }

    [Theory]
    [InlineData(3, "", 4, 5000, false)]
    [InlineData(3, "Winter", 4, 5000, true)]
    [InlineData(12, "", 5, 10000, true)]
    public void A_win_turns_the_moves_left_into_points_and_ends_once(int level, string theme, int left, int worth, bool makesSpecials)
    {
        UserProfile.CurrentLevel = level;
        NowPlaying.IsThemeEpisode = theme.Length > 0;
        var board = MeetGoals(left);
        Assert.True(_world.RunUntil(() => _won is not null, 120));
        Assert.True(_won!.LevelScore >= left * worth);
        Assert.Equal(makesSpecials, board.Outcome.levelScoreIfSkip > 0);
        Assert.Equal(3, _won.LevelStar);
        Assert.False(_lost);
        Assert.Equal(1, _world.TimeScale);
        Assert.DoesNotContain(board.Cells, cell => cell._Candy is { IsPlain: false });
        Assert.Equal(0, _world.Log.ErrorCount);
    }

    [Fact]
    public void A_skip_pays_the_moves_left_and_their_specials()
    {
        const int Left = 6, Worth = 10000, LeastOfSpecial = 300;
        UserProfile.CurrentLevel = 12;
        var board = MeetGoals(Left);
        Assert.True(_world.RunUntil(() => board.Outcome.levelScoreIfSkip > 0, 60));
        board.Outcome.skipedLevelCompleteProcess = true;
        Assert.True(_world.RunUntil(() => _won is not null, 60));
        Assert.True(_won!.LevelScore >= Left * (Worth + LeastOfSpecial));
    }

    [Fact]
    public void Moves_used_up_with_open_goals_lose_the_level()
    {
        var board = Open();
        board.Counters.moveCount = 1;
        board.Start(board.afterMove(countMove: true, affected: true));
        Assert.True(_world.RunUntil(() => _lost, 20));
        Assert.Null(_won);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_timed_level_ends_with_its_last_second(bool met)
    {
        var board = Open(new LevelLimits { Mode = LevelMode.Time, Limit = 20 });
        var hud = new RecordingHud();
        board.Hud = hud;
        if (met)
            board.Rules.Meet(Objective.Score);
        _world.Run(10.5);
        Assert.Equal(10, hud.ShownMoves);
        using (board.Work.HoldTimer())
            _world.Run(5);
        PlayState.SetPaused(this, true);
        _world.Run(30);
        PlayState.SetPaused(this, false);
        Assert.Equal(10, board.Counters.timeCounter);
        Assert.True(_world.RunUntil(() => _won is not null || _lost, 60));
        Assert.Equal(met, _won is not null);
        Assert.Equal(0, board.Counters.timeCounter);
    }

    [Fact]
    public void Only_a_better_win_changes_the_record()
    {
        new SceneObject(_world, "profile").Add<UserProfile>();
        _world.Step();
        Assert.Equal((5000, 2, 4), Win(5000, 2, movesLeft: 4));
        Assert.Equal((5000, 2, 4), Win(3000, 1, movesLeft: 9));
        Assert.Equal((8000, 2, 4), Win(8000, 1, movesLeft: 9));
    }

    private GamePlay MeetGoals(int movesLeft)
    {
        var board = Open();
        board.Counters.moveCount = movesLeft;
        board.Rules.Meet(Objective.Score);
        board.Outcome.ShouldUpdateScore = true;
        board.Outcome.gameComplete = true;
        board.Start(board.afterMove(countMove: false, affected: true));
        return board;
    }

    /// <summary>The stored score, stars and moves left after a win.</summary>
    private (int Score, int Stars, int MovesLeft) Win(int score, int stars, int movesLeft)
    {
        _won = null;
        var board = Open();
        board.Counters.levelScore = score;
        board.Outcome.starsInLevel = stars;
        board.Counters.moveCount = movesLeft;
        board.Outcome.askedOnce = board.Outcome.rederIzoreComplete = true;
        Assert.True(_world.RunUntil(() => _won is not null, 1));
        Assert.Equal(score, GameProcess.instance!.TotalLevelScore);
        board.Object.Destroy();
        _world.Step();
        var record = UserProfile.instance!.GetLevelData(UserProfile.CurrentLevel, "")!;
        return (record.LevelScore, record.LevelStar, record.RemainingMoves);
    }

    [Theory]
    [InlineData(999, 0)]
    [InlineData(1000, 1)]
    [InlineData(2999, 2)]
    [InlineData(3000, 3)]
    public void Stars_follow_the_targets(int score, int stars)
    {
        var board = BoardText.Build(_world, "1 2 3");
        board.Rules.starTarget = [1000, 2000, 3000];
        board.Outcome.ShouldUpdateScore = true;
        board.AddScore(score);
        Assert.Equal(stars, board.Outcome.starsInLevel);
    }

    [Theory]
    [InlineData(1, true, 0)]
    [InlineData(2, true, 1)]
    [InlineData(1, false, 1)]
    public void The_move_that_wins_is_not_paid_as_a_move_left(int movesBefore, bool isMove, int paid)
    {
        var board = Open();
        board.Counters.moveCount = movesBefore;
        board.Rules.Meet(Objective.Score);
        board.Outcome.gameComplete = true;
        board.Start(board.afterMove(isMove, affected: true));
        Assert.True(_world.RunUntil(() => _won is not null, 120));
        Assert.Equal((paid * 5000, paid), (board.Counters.levelScore, _won!.RemainingMoves));
    }

    [Fact]
    public void The_closing_sequence_pauses_before_each_special_and_each_candy_that_a_freeze_blast_leaves_to_it()
    {
        var board = Moves.Board(_world, """
            1 2 3 4 5
            2 3 4 5 1
            3 4 5F 1 2
            4 5 1 2 3
            """);
        board.addToMatchedBlock([board.At("2 2")], checkForAdjacent: false);
        board.Start(board.UpdateMatchBlocks(slowly: true));
        _world.Run(0.15);
        Assert.NotNull(board.At("2 2")._Candy);
        _world.Run(0.15);
        Assert.Equal([false, true], [board.At("2 2")._Candy is not null, board.At("2 0")._Candy is not null]);
        _world.Run(3);
        Assert.All(board._BlockList[2], static cell => Assert.Null(cell._Candy));
    }
}
