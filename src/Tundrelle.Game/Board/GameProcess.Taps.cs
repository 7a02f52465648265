using Tundrelle.Engine.Routines;
using Tundrelle.Game.Board.Cells;
using Tundrelle.Game.Board.Match;
using Tundrelle.Game.Screens.Hud;

namespace Tundrelle.Game.Board;

public sealed partial class GameProcess
{
    private const int BonusAreaScore = 300;

    /// <summary>A tap that no power of the player has taken: a special fires as a move of its own, a colour bomb shows the next colour.</summary>
    public IEnumerator<Wait> triggerThis(BlockManager? cell)
    {
        if (cell is not { _BlockType.IsPlayable: true, _Candy: { } candy })
            yield break;
        var board = GamePlay.instance!;
        board.Outcome.ShouldUpdateScore = true;
        switch (candy.Kind)
        {
            case CandyKind.StripeUp or CandyKind.StripeSide or CandyKind.Wrapped or CandyKind.Cross or CandyKind.Plus or CandyKind.FreezeBlast:
                yield return Start(Fire(board, cell));
                break;
            case CandyKind.ColorBomb:
                ShowNextColor(board, candy);
                break;
        }
    }

    private IEnumerator<Wait> Fire(GamePlay board, BlockManager cell)
    {
        if (BonusArea.Holds(board, cell))
            board.AddScore(BonusAreaScore);
        GamePlayUI.instance.updateMovesCountText();
        board.setVarBeforeMove();
        board.Work.isFromSwipe = true;
        yield return Wait.NextFrame;
        GamePlayUI.instance.PlayGirl("Girl_Happy");
        board.Work.MarkColumn(cell._ColumnID);
        board.addToMatchedBlock([cell], checkForAdjacent: false);
        yield return Start(board.UpdateMatchBlocks());
        board.resetCountEntireBoard();
        yield return Start(board.CheckAllAffectedColumns(finishMove: true));
    }

    /// <summary>Through the level's colours in their order, and back to none behind the last.</summary>
    private void ShowNextColor(GamePlay board, Candy bomb)
    {
        board.PlayClip(GamePlaySounds.butterflyColorChange);
        int next = bomb.ShowsColor ? ColorComb.IndexOf(bomb.Color) + 1 : 0;
        bomb.ShowsColor = next < ColorComb.Count;
        if (bomb.ShowsColor)
            bomb.Color = ColorComb[next];
        bomb.ShowPicture();
    }
}
