namespace Tundrelle.Game.Board;

public sealed partial class GamePlay
{
    /// <summary>The one way by which a level earns points.</summary>
    public void AddScore(int addition) => Counters.levelScore += addition * Turn.PowerMultiplier;
}
