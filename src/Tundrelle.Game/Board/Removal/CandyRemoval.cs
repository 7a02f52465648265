using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Removal;

/// <summary>
/// Removes what stands on one cell, with the effect of its kind. What has no effect here stays on its cell.
/// A candy is removed at most once in a step of the cascade.
/// </summary>
internal sealed class CandyRemoval(GamePlay board)
{
    private const int Score = 25;

    private readonly SpecialBlast _blast = new(board);

    public IEnumerator<Wait> Run(BlockManager? cell, bool byPower = false)
    {
        if (cell?._Candy is not { } candy || !board.Pass.destroyedObject.Add(candy))
            yield break;
        board.AddScore(Score);
        board.UpdateCandyCounter(cell, increase: true);
        switch (candy.Kind)
        {
            case CandyKind.Plain:
                if (FliesAway(candy))
                {
                    yield return Wait.Seconds(0.1f);
                    board.collectAnim(cell);
                    board.Remove(cell, candy, shrinks: false);
                }
                else
                {
                    if (!board.Pass.collectedToOneBlocks.Contains(cell))
                        board.Effects.Crumbs(candy);
                    if (candy.Piece is { Flies: false })
                        ShowCount(candy);
                    board.Remove(cell, candy, shrinks: true);
                }
                break;
            case CandyKind.ColorBomb:
                yield return board.Start(_blast.ColorBomb(cell, candy));
                break;
            case CandyKind.FreezeBlast:
                _blast.Freeze(cell, candy);
                break;
            case CandyKind.StripeUp or CandyKind.StripeSide or CandyKind.Wrapped or CandyKind.Cross or CandyKind.Plus:
                yield return board.Start(_blast.Walk(cell, _blast.AreaOf(cell, candy)));
                break;
            default:
                if (candy.Piece?.OnRemove(cell, new Hit { IsHammer = byPower, Color = candy.Color }) is { } routine)
                    yield return board.Start(routine);
                break;
        }
    }

    /// <summary>Candies that the level asks for fly to their goal; the others shrink where they are.</summary>
    public bool FliesAway(Candy candy)
        => !board.Outcome.gameComplete && candy.Piece?.Flies != false
            && (board.Rules.IsOrdered(candy) || board.Elements.Attracting(candy.Color) is not null);

    /// <summary>The candy has counted for its colour, and no flight will tell the HUD.</summary>
    private void ShowCount(Candy candy)
    {
        board.Counters.ShowColor(candy.Color);
        board.Goals.Show(LevelGoal.Order(candy.Color - 1));
    }
}
