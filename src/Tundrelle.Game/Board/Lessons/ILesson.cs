namespace Tundrelle.Game.Board.Lessons;

/// <summary>
/// A tutorial that guides the player through a level. It opens the input gate, starts the hints and holds
/// <c>PlayState.isHelpOnScreen</c> itself, and sets <see cref="GamePlay.Lesson"/> to null when it ends.
/// </summary>
public interface ILesson
{
    /// <summary>Starts the lesson. The board waits for this routine and then settles.</summary>
    IEnumerator<Wait> Begin();

    /// <summary>False for a cell that does not even react to a press.</summary>
    bool TakesPress(BlockManager cell) => true;

    /// <summary>May the player swap the two cells, or tap <paramref name="cell"/> when <paramref name="other"/> is null?</summary>
    bool Allows(BlockManager cell, BlockManager? other);

    /// <param name="cell">Where it happened, if it has a place.</param>
    void Notice(LessonCue cue, BlockManager? cell = null);
}
