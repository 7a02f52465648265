namespace Tundrelle.Game.Board.Elements.Frog;

/// <summary>The jumps of one turn. The cells change at take-off; the crushed candies show until the landing.</summary>
internal sealed class FrogJumps(GamePlay board)
{
    public const float Seconds = 1;

    private const float LandsAfter = 0.8f;
    private const float PullSeconds = 0.4f;
    private const int Tray = 48;

    /// <summary>Makes the frogs jump, row by row from the top.</summary>
    /// <returns>Whether any did.</returns>
    public bool Start()
    {
        bool hasJumped = false;
        foreach (var frog in board.Cells.Select(static cell => cell._Candy?.Piece).OfType<FrogPiece>().ToArray())
        {
            if (frog.Cell is not { } cell || Aim(frog, cell) is not { } target)
                continue;
            SwipeRock(frog, cell, target);
            hasJumped = true;
        }
        return hasJumped;
    }

    /// <summary>A frog keeps its direction while it can. Then it takes any other that is open, but never the opposite one.</summary>
    private BlockManager? Aim(FrogPiece frog, BlockManager cell)
    {
        if (Landing(cell, frog.Direction) is { } ahead)
            return ahead;
        var (row, column) = FrogPiece.StepOf(frog.Direction);
        var open = Array.FindAll(Enum.GetValues<FrogDirection>(), other => FrogPiece.StepOf(other) != (-row, -column) && Landing(cell, other) is not null);
        if (open.Length == 0)
            return null;
        frog.Direction = board.World.Rules.Pick(open);
        frog.Show();
        return Landing(cell, frog.Direction);
    }

    private BlockManager? Landing(BlockManager cell, FrogDirection direction)
    {
        var (row, column) = FrogPiece.StepOf(direction);
        return board.CellAt(cell._RowID + row, cell._ColumnID + column) is { _BlockType.IsPlayable: true, _Candy.Kind: var kind } target && !kind.Has(Trait.BarsFrogs)
            ? target : null;
    }

    private void SwipeRock(FrogPiece frog, BlockManager startBlock, BlockManager endBlock)
    {
        var crushed = endBlock._Candy!;
        board.MoveCandyToPosition(startBlock, endBlock, Seconds);
        board.Work.LookAgain(endBlock);
        board.Work.LookAgain(startBlock);
        Refill(frog.Direction, startBlock, endBlock);

        frog.Figure?.StartJumpAnimation(LandsAfter);
        board.PlayClip("frogSpring", limit: true);
        board.PlayClip("CatSounds", 1.2f, limit: true);
        board.Later(LandsAfter, () => Crush(crushed));
    }

    /// <summary>Fills the cell under a frog that jumped upwards where a fall would bring the frog back, or bring nothing.</summary>
    private void Refill(FrogDirection direction, BlockManager startBlock, BlockManager endBlock)
    {
        if (direction == FrogDirection.Up && endBlock._UpAdjacentBlock is { _BlockType.IsPlayable: true } above)
        {
            above._Candy?.Object.StopTweens();
            if (above._Candy is not null)
                board.MoveCandyToPosition(above, startBlock, PullSeconds);
        }
        else if (direction == FrogDirection.Up
            || direction is FrogDirection.UpLeft or FrogDirection.UpRight && startBlock._UpAdjacentBlock?._BlockType is not ({ IsPlayable: true } or { Value: Tray }))
        {
            board.Refill.FillOne(startBlock);
        }
    }

    /// <summary>The candy shrinks under the frog and counts for nothing.</summary>
    private void Crush(Candy candy)
    {
        board.Effects.Crumbs(candy);
        board.PlayClip("frogLand", limit: true);
        board.Start(board.RecycleThisCandy(candy, doAnim: true));
    }
}
