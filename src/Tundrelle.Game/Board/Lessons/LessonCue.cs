namespace Tundrelle.Game.Board.Lessons;

/// <summary>What the board reports to a running lesson.</summary>
public enum LessonCue
{
    SwapBegan,
    Tapped,
    MoveEnded,
}
