using System.Globalization;
using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Board.LevelEnd;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board;

/// <summary>Watches for the end of the level and starts its result once.</summary>
public sealed partial class GameProcess : IEveryTick
{
    private const string IntroLevelType = "M";

    /// <summary>Seconds of the world's time that the last move, and then a won level, may still play when the program ends.</summary>
    private const float LongestEnding = 120;

    private bool _isWinSecured;

    /// <summary>The record as it was before <see cref="SecureWin"/> replaced it; null while it has not.</summary>
    private LevelData? _recordBefore;

    /// <summary>The result of this ending was started; a rescue clears it, and the level is watched again.</summary>
    public bool levelResultCalled { get; set; }

    /// <summary>The win equalled or beat the stored score.</summary>
    public bool isHighScore { get; private set; }

    /// <summary>The final score of this play, once it is won.</summary>
    public int TotalLevelScore { get; private set; }

    /// <summary>Rescues taken in this play.</summary>
    public int isRescueUsedCount { get; set; }

    /// <summary>
    /// Starting the level cost a life, which a win gives back in the step that unlocks the next level. With infinite lives it cost none,
    /// even if they have run out since.
    /// </summary>
    public bool ReturnsLife { get; set; }

    /// <summary>A loss costs that life, unless lives are infinite by now.</summary>
    public bool CostsLife => ReturnsLife && !LifeController.instance.HasInfiniteLives;

    /// <summary>What the player has begun is not over yet: a move, or the flight of a rocket. During an advert time stands still.</summary>
    private bool IsMoveUnderWay => World.TimeScale > 0 && PlayersTurn.Hindrances is var hindrances
        && (hindrances & (Hindrance.InputGate | Hindrance.Move)) != 0 && (hindrances & (Hindrance.Opening | Hindrance.Ending)) == 0;

    /// <summary>Pauses the level for its end. Only a rescue lets it go on.</summary>
    public void Pause() => PlayState.SetPaused(this, true);

    /// <summary>Ends the level as lost, without a rescue offer.</summary>
    public void Lose()
    {
        levelResultCalled = true;
        Board.Powers.PutAway();
        Board.Combo.CountLoss();
        RecordRescuesOfLoss();
        LevelEvents.Current.OnLost();
        Board.Hud.OnLevelFail();
    }

    /// <summary>Counts a taken rescue and undoes the loss, so that the level can be lost or won again. The caller adds the moves.</summary>
    public void Resume()
    {
        isRescueUsedCount++;
        Board.Outcome.gameOver = false;
        Board.Work.isAutoMatchOn = false;
        levelResultCalled = false;
        PlayState.SetPaused(this, false);
        MatchIndicator.instance?.StopHint();
        MatchIndicator.instance?.StartHint();
    }

    /// <summary>
    /// Gives the life back, unlocks the next level and stores a first win or a new best, all in one step and with the score and stars that the
    /// player has so far. A later call only raises them. A kill then loses no more than the rest of the level would have added.
    /// </summary>
    internal void SecureWin()
    {
        if (!_isWinSecured)
        {
            _isWinSecured = true;
            if (ReturnsLife)
                LifeController.instance.OnLifeRefilled(1);
            UnlockNextLevel();
            if (!UserProfile.IsIntroLevel)
                LevelEvents.Current.OnGoalsMet(Board);
        }
        if (!UserProfile.IsIntroLevel)
            RecordWinSoFar();
    }

    /// <summary>Stores the win of the intro level, which always earns three stars and opens no result window.</summary>
    internal void RecordIntroWin()
    {
        Board.Outcome.starsInLevel = 3;
        RecordUnfinishedWin();
    }

    protected override void OnEnable() => World.Quitting += OnQuitting;

    protected override void OnDisable()
    {
        World.Quitting -= OnQuitting;
        PlayState.SetPaused(this, false);
        PlayState.SetHelp(this, false);
    }

    private void OnQuitting()
    {
        // The move under way may be the one that wins.
        PlayUntil(() => !IsMoveUnderWay);
        Board.Powers.PutAway();
        // The specials and leftover moves of a won level still count.
        if (Board.Outcome.gameComplete)
            PlayUntil(() => levelResultCalled);
        // Something holds up the last candies, or the boss's fall.
        if (Board.Outcome is { gameComplete: true, askedOnce: false })
            Board.BeginClosing();
        RecordUnfinishedWin();
    }

    /// <summary>Plays on, unseen and unheard.</summary>
    private void PlayUntil(Func<bool> condition)
    {
        World.Sounds.Volume = 0;
        World.RunUntil(condition, LongestEnding);
    }

    /// <summary>A game closed during a closing sequence that does not end keeps the score so far.</summary>
    private void RecordUnfinishedWin()
    {
        if (!Board.Outcome.askedOnce || levelResultCalled)
            return;
        levelResultCalled = true;
        Record();
    }

    void IEveryTick.Tick()
    {
        var outcome = Board.Outcome;
        bool isLost = outcome.gameOver && !outcome.askedOnce;
        if (!isLost && !outcome.rederIzoreComplete || levelResultCalled || !InputController.canInput)
            return;
        if (isLost)
            PutPowersAway();
        else
            Board.Hud.CloseSettings();
        Pause();
        levelResultCalled = true;
        Start(nameof(ShowResult), ShowResult(!isLost));
    }

    /// <summary>The time may run out while a power is armed. A rescue then finds none in use.</summary>
    private void PutPowersAway()
    {
        Board.Powers.PutAway();
        PlayState.isPowerInUse = false;
        Board.Hud.HideControls();
    }

    private IEnumerator<Wait> ShowResult(bool result)
    {
        var hud = Board.Hud;
        if (result)
        {
            hud.OnLevelComplete(Record());
            yield break;
        }
        hud.PlayGirl("Girl_Sad");
        yield return Wait.NextFrame;
        InputController.instance.DisableInput();
        yield return Start(hud.ShowFailure());
        if (Board.Outcome.noMatchCase)
        {
            Lose();
            yield break;
        }
        hud.PlayGirl("Girl_Sad");
        CountRescueOffer();
        if (!hud.OpenRescueScreen())
            Lose();
    }

    private static void UnlockNextLevel()
    {
        if (UserProfile.CurrentLevel < NowPlaying.Levels)
            UserProfile.instance?.CreatenodeWithDefaultValue(UserProfile.CurrentLevel + 1, NowPlaying.SetName);
        if (NowPlaying.IsRegular)
            DataBaseManager.instance.ReportUnlockedLevel(UserProfile.CurrentLevel + 1);
    }

    private void RecordWinSoFar()
    {
        int score = Board.Counters.levelScore;
        if (StoredRecord is not { } stored || score <= stored.LevelScore)
            return;
        bool isFirstCall = _recordBefore is null;
        var before = _recordBefore ??= stored;
        int stars = Math.Max(1, Board.Outcome.starsInLevel);
        var record = stored with { LevelScore = score, LevelStar = Math.Max(stars, stored.LevelStar) };
        var win = new LevelWin(record, score, stars, before.LevelStar, MovesLeft: 0);
        if (before.LevelScore == 0)
            LevelEvents.Current.OnFirstWin(win);
        else if (stars > before.LevelStar)
            LevelEvents.Current.OnStarsRaised(win);
        Store(record);
        // The server gets the final score with the result.
        if (IsRegularLevel && isFirstCall)
            DataBaseManager.instance.UpdateUserLevelData(record);
    }

    /// <summary>Writes the win into the player's record, which keeps the best score and its stars.</summary>
    /// <returns>The record as it is stored; this play has <see cref="TotalLevelScore"/>.</returns>
    private LevelData Record()
    {
        var outcome = Board.Outcome;
        int score = Board.Counters.levelScore;
        int stars = Math.Max(1, outcome.starsInLevel);
        if (outcome.skipedLevelCompleteProcess)
            (score, stars) = (outcome.levelScoreIfSkip, outcome.levelStarIfSkip);
        outcome.gameComplete = false;
        TotalLevelScore = score;

        var stored = StoredRecord ?? new LevelData { LevelNo = _levelNo, TotalSuccessRescue = isRescueUsedCount };
        var before = _recordBefore ?? stored;
        bool isFirstWin = before.LevelScore == 0;
        int starsBefore = before.LevelStar;
        isHighScore = score >= stored.LevelScore;
        CountWin(isFirstWin);
        var record = isFirstWin ? WithFirstWin(stored) : stored;
        if (isHighScore)
            record = record with { LevelScore = score, LevelStar = Math.Max(stars, record.LevelStar) };
        var win = new LevelWin(record, score, stars, starsBefore, Board.Counters.moveCount);
        if (isFirstWin && !UserProfile.IsIntroLevel)
            LevelEvents.Current.OnFirstWin(win);
        if (UserProfile.instance is not null)
            Store(record);
        if (isHighScore)
            SendToCloud(record);
        if (!isFirstWin && record.LevelStar > starsBefore)
            LevelEvents.Current.OnStarsRaised(win);
        LevelEvents.Current.OnWon(record);
        return record;
    }

    /// <summary>Fills in the statistics that only a first win stores.</summary>
    private LevelData WithFirstWin(LevelData record) => record with
    {
        CompTime = World.UtcNow.ToString(CultureInfo.InvariantCulture),
        EndSession = SessionManager.instance.SessionCount,
        LevelType = UserProfile.IsIntroLevel ? IntroLevelType : levelType,
        RemainingMoves = Board.Counters.moveCount,
        CoinBalance = UserProfile.CurrencyBalance,
        MultipalRescue = record.MultipalRescue + (isRescueUsedCount >= SeveralRescues ? 1 : 0),
        MaxRescueCount = isRescueUsedCount >= SeveralRescues ? Math.Max(record.MaxRescueCount, isRescueUsedCount) : record.MaxRescueCount,
    };
}
