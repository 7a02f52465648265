using Tundrelle.Game.Board.Lessons;

namespace Tundrelle.Game.Board;

public sealed partial class GamePlay
{
    /// <summary>The running lesson, or null.</summary>
    public ILesson? Lesson { get; set; }

    /// <summary>What the lesson's current step fixes.</summary>
    public Forced Forced { get; set; } = Forced.Nothing;

    /// <summary>The level began with a lesson; stays set after the lesson has ended.</summary>
    public bool helpLevel { get; internal set; }

    /// <summary>The player began a swap or tapped a cell, with or without a lesson.</summary>
    internal event Action<LessonCue, BlockManager>? InputTaken;

    internal void ReportInput(LessonCue cue, BlockManager cell)
    {
        Lesson?.Notice(cue, cell);
        InputTaken?.Invoke(cue, cell);
    }
}
