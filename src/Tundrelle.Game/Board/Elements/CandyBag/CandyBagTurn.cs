using Tundrelle.Engine.Animation;
using Tundrelle.Game.Board.Elements.Shared.Wanderers;

namespace Tundrelle.Game.Board.Elements.CandyBag;

/// <summary>The bags' turn: those on the lowest cell of a column leave, then the others trade places with a candy below them.</summary>
internal sealed class CandyBagTurn(GamePlay board, CandyBagElement bags)
{
    private const float LeavingSeconds = 0.5f;
    private const float RestSeconds = 0.5f;

    /// <summary>From left to right, each with its whirl; that is null in a headless world.</summary>
    private readonly List<(BlockManager Cell, SceneObject? Whirl)> _exits = [];

    /// <summary>A column that ends in a teleport has no exit.</summary>
    public void PlaceExits()
    {
        foreach (var cell in board.LowestCells(board.ListedOrAll([])).Where(static cell => cell.TeleportExit is null))
            _exits.Add((cell, board.SpawnView("Prefabs/GamePlay/candyBagTeleport", cell._Block)));
    }

    public IEnumerator<Wait> Leave()
    {
        bool hasLeft = false;
        foreach (var (cell, whirl) in _exits)
        {
            if (cell is not { _BlockType.IsPlayable: true, _Candy.Piece: CandyBagPiece bag } || board.HasFloor(cell))
                continue;
            hasLeft = true;
            board.PlayClip("CandybagGoingInTeleportSound");
            whirl?.Get<ClipPlayer>()!.Play();
            bag.Candy.Object.MoveLocalTo(cell._Block.LocalPosition - 0.45f * Vector3.UnitY, LeavingSeconds).Ease(Ease.InBack);
            bag.View?.RestartTween("leave");
            yield return Wait.Seconds(LeavingSeconds);
            bags.SendBack(bag.Candy.Color, bag.Health);
            board.Remove(cell, bag.Candy);
        }
        if (hasLeft)
            yield return board.Start(Settle());
    }

    /// <summary>From the bottom row up, and in a row from the right.</summary>
    public IEnumerator<Wait> Sink()
    {
        bool hasMoved = false;
        foreach (var cell in board.Cells.Where(static cell => cell is { _BlockType.IsPlayable: true, _Candy.Piece: CandyBagPiece }).Reverse().ToArray())
        {
            if (cell._Candy?.Piece is not CandyBagPiece bag)
                continue;
            if (bag.Rests)
            {
                bag.Rests = false;
            }
            else if (cell.TeleportExit is { } beyond && CanStep(cell, beyond))
            {
                hasMoved = true;
                yield return board.Start(board.TradeThroughTeleport(cell, beyond));
            }
            else if (TargetOf(cell) is { } target)
            {
                hasMoved = true;
                board.Motion.Swap(cell._Candy, target._Candy, cell, target, isRefused: false);
                board.Trade(cell, target, GamePlay.BlockMoveTime);
                board.PlayClip("TwisterMove1StepDownSound");
                board.Work.MarkColumn(cell._ColumnID);
                board.Work.MarkColumn(target._ColumnID);
            }
        }
        if (hasMoved)
            yield return board.Start(Settle());
    }

    private BlockManager? TargetOf(BlockManager cell)
    {
        if (CanStep(cell, cell._DownAdjacentBlock))
            return cell._DownAdjacentBlock;
        bool left = CanStep(cell, cell._LeftDownAdjacentBlock);
        bool right = CanStep(cell, cell._RightDownAdjacentBlock);
        return left && (!right || board.World.Rules.Coin()) ? cell._LeftDownAdjacentBlock : right ? cell._RightDownAdjacentBlock : null;
    }

    /// <summary>A diagonal step leads over the cell beside the bag, so only the sticks on that path stop it.</summary>
    private bool CanStep(BlockManager startBlock, BlockManager? endBlock)
    {
        if (endBlock is not { _BlockType.IsPlayable: true, _Candy.Kind: var kind } || kind.Has(Trait.BarsBags))
            return false;
        var beside = endBlock == startBlock._LeftDownAdjacentBlock ? startBlock._LeftAdjacentBlock
            : endBlock == startBlock._RightDownAdjacentBlock ? startBlock._RightAdjacentBlock : null;
        return beside is null ? !board.StickInbetween(startBlock, endBlock) : !board.StickInbetween(startBlock, beside) && !board.StickInbetween(beside, endBlock);
    }

    private IEnumerator<Wait> Settle()
    {
        yield return Wait.Seconds(RestSeconds);
        yield return board.Start(board.Settle());
    }
}
