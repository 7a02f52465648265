using Tundrelle.Game.Board.Cells;

namespace Tundrelle.Game.Board;

public sealed partial class GamePlay
{
    /// <summary>Counts what stands on a cell towards the orders of the level, or takes it back.</summary>
    public void UpdateCandyCounter(BlockManager b, bool increase)
    {
        if (b._Candy is { IsPlain: true } candy)
            Counters.Count(candy.Color - 1, increase ? candy.Count + 1 : -candy.Count - 1);
    }

    /// <summary>The HUD now shows the true count of the colour on a cell.</summary>
    public void UpdateNewCandyCounter(BlockManager b)
    {
        if (b._Candy is { IsPlain: true } candy)
            Counters.ShowColor(candy.Color);
    }

    /// <summary>A candy that an order asks for goes to its place in the HUD.</summary>
    public void collectAnim(BlockManager b) => UpdateNewCandyCounter(b);
}
