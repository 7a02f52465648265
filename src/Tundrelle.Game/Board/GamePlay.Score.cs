using Tundrelle.Game.Board.Cells;

namespace Tundrelle.Game.Board;

public sealed partial class GamePlay
{
    /// <summary>The one way by which a level earns points.</summary>
    public void AddScore(int addition)
    {
        Counters.levelScore += addition * Turn.PowerMultiplier;
        if (Outcome.ShouldUpdateScore)
            _starBar.Refresh();
    }

    /// <summary>Pays for a match in a colour that the level asks for, and shows how many candies counted.</summary>
    public void AnimateMatchedCount(BlockManager cell, int count)
    {
        AddScore(count * 100);
        Effects.Count(cell, count);
    }
}
