using System.Globalization;
using Tundrelle.Engine.Routines;
using Tundrelle.Engine.Scenes;
using Tundrelle.Game.Level.Records;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board;

/// <summary>Watches for the end of the level and starts its result once.</summary>
public sealed partial class GameProcess : IEveryTick
{
    /// <summary>The result of this ending was started; a rescue clears it, and the level is watched again.</summary>
    public bool levelResultCalled { get; set; }

    /// <summary>The win equalled or beat the stored score.</summary>
    public bool isHighScore { get; private set; }

    public int TotalLevelScore { get; private set; }

    /// <summary>Rescues taken in this play.</summary>
    public int isRescueUsedCount { get; set; }

    void IEveryTick.Tick()
    {
        if (levelResultCalled || GamePlay.instance?.Outcome is not { } outcome || !InputController.canInput)
            return;
        bool isLost = outcome.gameOver && !outcome.askedOnce;
        if (!isLost && !outcome.rederIzoreComplete)
            return;
        GamePlayUI.instance.isGamePaused = true;
        levelResultCalled = true;
        Start(nameof(levelResult), levelResult(!isLost));
    }

    private IEnumerator<Wait> levelResult(bool result)
    {
        var hud = GamePlayUI.instance;
        if (result)
        {
            hud.OnLevelComplete(Record(GamePlay.instance!));
            yield break;
        }
        hud.PlayGirl("Girl_Sad");
        yield return Wait.NextFrame;
        InputController.instance.DisableInput();
        yield return Start(hud.ShowFailure());
        if (GamePlay.instance!.Outcome.noMatchCase)
            hud.OnLevelFail();
        else
            hud.OpenRescueScreen();
    }

    /// <summary>Writes the win into the player's record, which keeps the best score and its stars.</summary>
    private LevelData Record(GamePlay board)
    {
        var outcome = board.Outcome;
        bool isSkipped = outcome.skipedLevelCompleteProcess;
        int score = isSkipped ? outcome.levelScoreIfSkip : board.Counters.levelScore;
        int stars = Math.Max(1, isSkipped ? outcome.levelStarIfSkip : outcome.starsInLevel);
        outcome.gameComplete = false;
        TotalLevelScore = score;

        int level = UserProfile.CurrentLevel;
        var stored = UserProfile.instance?.GetLevelData(level, "");
        isHighScore = score >= (stored?.LevelScore ?? 0);
        var record = (stored ?? new LevelData { LevelNo = level }) with
        {
            CompTime = World.UtcNow.ToString(CultureInfo.InvariantCulture),
            RemainingMoves = GamePlayUI.instance.moveCount,
        };
        if (isHighScore)
            record = record with { LevelScore = score, LevelStar = Math.Max(stars, record.LevelStar) };
        if (isRescueUsedCount >= 2)
            record = record with { MultipalRescue = record.MultipalRescue + 1, MaxRescueCount = Math.Max(record.MaxRescueCount, isRescueUsedCount) };
        isRescueUsedCount = 0;
        UserProfile.instance?.UpdateLevelData(record, doSaveXML: true, "");
        return record with { LevelScore = score, LevelStar = stars };
    }
}
