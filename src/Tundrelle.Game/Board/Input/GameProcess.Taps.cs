using Tundrelle.Game.Board.Match;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board;

public sealed partial class GameProcess
{
    private const int BonusAreaScore = 300;

    /// <summary>Handles a tap while no power is armed: a special fires, which costs a move; a colour bomb shows its next colour.</summary>
    public IEnumerator<Wait> triggerThis(BlockManager? cell)
    {
        if (cell is not { _BlockType.IsPlayable: true, _Candy: { } candy })
            yield break;
        Board.Outcome.ShouldUpdateScore = true;
        switch (candy.Kind)
        {
            case var kind when kind.Has(Trait.Fires):
                yield return Start(Fire(cell));
                break;
            case CandyKind.ColorBomb:
                ShowNextColor(candy);
                break;
            default:
                candy.Piece?.OnTap();
                break;
        }
    }

    private IEnumerator<Wait> Fire(BlockManager cell)
    {
        using var moving = Board.Pending.Moving();
        if (BonusArea.Holds(Board, cell))
            Board.AddScore(BonusAreaScore);
        Board.Hud.updateMovesCountText();
        Board.setVarBeforeMove();
        yield return Wait.NextFrame;
        Board.Hud.PlayGirl("Girl_Happy");
        Board.Work.MarkColumn(cell._ColumnID);
        Board.addToMatchedBlock([cell], checkForAdjacent: false);
        yield return Start(Board.UpdateMatchBlocks());
        Board.resetCountEntireBoard();
        yield return Start(Board.CheckAllAffectedColumns(finishMove: true));
    }

    /// <summary>Cycles through the level's colours, and to no colour after the last.</summary>
    private void ShowNextColor(Candy bomb)
    {
        Board.PlayClip(GamePlaySounds.butterflyColorChange);
        if (!PlayState.isHelpOnScreen)
            World.Preferences.SetInt("rainbowTapedOnce", 1);
        var colors = Board.Forced.BombColors is [_, ..] forced ? [.. forced] : ColorComb;
        int next = bomb.ShowsColor ? colors.IndexOf(bomb.Color) + 1 : 0;
        bomb.ShowsColor = next < colors.Count;
        if (bomb.ShowsColor)
            bomb.Color = colors[next];
        bomb.ShowPicture();
    }
}
