using Tundrelle.Game.Board.Areas;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.Removal;

/// <summary>
/// Fires specials. They walk their area and remove each cell there with a removal of its own; a special on the way fires
/// and ends before the walk goes on.
/// </summary>
internal sealed class SpecialBlast(GamePlay board)
{
    private const int StripeScore = 150;
    private const int WrappedScore = 250;
    private const int CrossScore = 250;
    private const int PlusScore = 400;
    private const int TargetScore = 100;

    /// <summary>From the bomb until its comets have reached their candies.</summary>
    private const float FlightSeconds = 1.2f;

    /// <summary>Counts and pays for a line or square special and returns what it clears. Its own candy is plain from now on.</summary>
    public List<BlockManager> AreaOf(BlockManager cell, Candy candy)
    {
        var counters = board.Counters;
        switch (candy.Kind)
        {
            case CandyKind.StripeUp or CandyKind.StripeSide:
                counters.stripeCounter++;
                board.AddScore(StripeScore);
                board.powerBlastSounds(isStripe: true, candy);
                return board.GetEntireLineByBlock(cell, candy.Kind == CandyKind.StripeUp ? LineDirection.Column : LineDirection.Row);
            case CandyKind.Wrapped:
                counters.wrapCounter++;
                counters.wrapBlast++;
                board.AddScore(WrappedScore);
                board.powerBlastSounds(isStripe: false, candy);
                return board.GetSquareMatrix(cell, 3, isBlastParticle: true, destroySelf: true);
            case CandyKind.Cross:
                board.AddScore(CrossScore);
                return board.GetEntireLineByBlock(cell, LineDirection.Diagonals);
            default:
                board.AddScore(PlusScore);
                board.powerBlastSounds(isStripe: true, candy, isPlus: true);
                return board.GetEntireLineByBlock(cell, LineDirection.RowAndColumn);
        }
    }

    public IEnumerator<Wait> Walk(BlockManager source, List<BlockManager> area)
    {
        foreach (var cell in area)
        {
            // The special's own cell is part of the area and has its turn like the others.
            if (source._Candy is { } own)
                board.Pass.destroyedObject.Remove(own);
            yield return board.Start(board.Removal.Run(cell));
            board.Work.MarkColumn(cell._ColumnID);
        }
    }

    /// <summary>Clears nothing itself: row, column and square go with the destruction pass.</summary>
    public void Freeze(BlockManager cell, Candy candy)
    {
        board.powerBlastSounds(isStripe: true, candy);
        board.GetEntireLineByBlock(cell, LineDirection.RowAndColumn, particle: false);
        board.powerBlastSounds(isStripe: false, candy);
        board.GetSquareMatrix(cell, 3, isBlastParticle: false, destroySelf: true);
        board.Effects.FreezeBlast(cell);
        board.Remove(cell, candy, shrinks: false);
    }

    public IEnumerator<Wait> ColorBomb(BlockManager cell, Candy candy)
    {
        board.Counters.chocolateCounter++;
        if (!board.Pass.isFromTwoRainbow)
        {
            board.PlayClip(GamePlaySounds.match5TrailSound);
            if (PlayState.isPowerInUse)
                BombColor.Choose(board, candy);
            var targets = board.GetAllSameTypedObject(cell);
            board.Effects.DimForBlast(FlightSeconds);
            board.Effects.Trails(cell, targets);
            board.Effects.Spend(cell, candy);
            board.AddScore(TargetScore * targets.Count);
            yield return Wait.Seconds(FlightSeconds);

            board.Pass.destroyedObject.Remove(candy);
            foreach (var target in targets)
            {
                if (target == cell)
                    continue;
                yield return board.Start(board.Removal.Run(target));
                board.Work.MarkColumn(target._ColumnID);
            }
        }
        board.Remove(cell, candy, shrinks: false);
    }
}
