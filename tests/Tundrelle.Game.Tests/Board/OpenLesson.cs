using Tundrelle.Engine.Routines;
using Tundrelle.Game.Board.Lessons;

namespace Tundrelle.Game.Tests.Board;

/// <summary>A lesson that allows every move and lists what the board reports.</summary>
internal sealed class OpenLesson : List<LessonCue>, ILesson
{
    public IEnumerator<Wait> Begin() { yield break; }

    public bool Allows(BlockManager cell, BlockManager? other) => true;

    public void Notice(LessonCue cue, BlockManager? cell) => Add(cue);
}
