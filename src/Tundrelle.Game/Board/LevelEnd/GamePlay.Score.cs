using Tundrelle.Game.Board.LevelEnd;

namespace Tundrelle.Game.Board;

/// <summary>Scoring.</summary>
public sealed partial class GamePlay
{
    private StarBar Stars => field ??= new(this);

    /// <summary>Adds points to the level's score. All scoring goes through here.</summary>
    public void AddScore(int addition)
    {
        Counters.levelScore += addition * Turn.PowerMultiplier;
        if (Outcome.ShouldUpdateScore)
            Stars.Refresh();
    }

    /// <summary>Pays for a match in a colour that the level asks for, and shows how many candies counted.</summary>
    public void AnimateMatchedCount(BlockManager cell, int count)
    {
        AddScore(count * 100);
        Effects.Count(cell, count);
    }
}
