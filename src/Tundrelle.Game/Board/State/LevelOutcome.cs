using Tundrelle.Engine.Binding;

namespace Tundrelle.Game.Board.State;

/// <summary>How far the level is on its way to its end. These flags are raised once and stay; only a rescue clears a loss.</summary>
public sealed class LevelOutcome
{
    /// <summary>The objectives are met; the closing sequence is due.</summary>
    public bool gameComplete { get; set; }

    /// <summary>The last move won the level. The count of moves then stays at 1, but that move earns no bonus.</summary>
    public bool wonOnLastMove { get; set; }

    /// <summary>The level is lost.</summary>
    public bool gameOver { get; set; }

    /// <summary>The level is won or lost.</summary>
    public bool IsDecided => gameComplete || gameOver;

    /// <summary>The level ends without a rescue offer.</summary>
    public bool noMatchCase => LossText is not null;

    /// <summary>The text id of the banner of a level that was lost through something other than its moves or its time.</summary>
    public string? LossText { get; private set; }

    /// <summary>The closing sequence was started.</summary>
    public bool askedOnce { get; set; }

    /// <summary>The closing sequence has finished.</summary>
    public bool rederIzoreComplete { get; set; }

    /// <summary>The level was declared complete once.</summary>
    public bool keepOn { get; set; }

    /// <summary>The player tapped to skip the closing sequence.</summary>
    public bool skipedLevelCompleteProcess { get; set; }

    /// <summary>The forecast score, recorded when the closing sequence is skipped.</summary>
    public int levelScoreIfSkip { get; set; }

    public int levelStarIfSkip { get; set; } = 1;

    /// <summary>Stars earned so far, 0 to 3.</summary>
    public int starsInLevel { get; set; }

    /// <summary>No move has been closed yet: the first settling of the board is not counted.</summary>
    public bool boardGenerateMove { get; set; } = true;

    /// <summary>Scoring has begun: texts and star bar follow the score.</summary>
    public bool ShouldUpdateScore { get; set; }

    /// <summary>Loses the level in a way that more moves or time cannot mend.</summary>
    /// <param name="reason">The text id of the banner.</param>
    public void LoseForGood([NamesContent(ContentKind.Text)] string reason) => (LossText, gameOver) = (reason, true);
}
