using Tundrelle.Game.Board.Elements.Rocket;
using Tundrelle.Game.Board.Elements.Shared.BuriedObjects;
using Tundrelle.Game.Board.Elements.Worm;

namespace Tundrelle.Game.Board.Elements.Mole;

/// <summary>Where the mole aims.</summary>
public static class MoleTargets
{
    /// <summary>The cells that it picks from: those where a rocket is coming free, else plain candies, else any open cell.</summary>
    public static List<BlockManager> selectRandomBlock(GamePlay board)
    {
        List<BlockManager> open = [.. board.Cells.Where(cell => MayHit(board, cell))];
        var targets = open.FindAll(cell => cell._BlockType != BuriedElement.DoubleJelly && IsOverRocket(board, cell));
        if (targets.Count == 0)
            targets = open.FindAll(static cell => cell._Candy is { IsPlain: true });
        return targets.Count > 0 ? targets : open.FindAll(static cell => cell._BlockType != CellCode.PlainEmpty);
    }

    /// <summary>It spares its worms, and what is covered already.</summary>
    public static bool MayHit(GamePlay board, BlockManager cell)
        => cell._BlockType.IsPlayable && board.Elements.Find<WormElement>()?.LiesUnder(cell) != true;

    public static bool IsOverRocket(GamePlay board, BlockManager cell) => board.Elements.Find<RocketElement>()?.LiesUnder(cell) == true;
}
