using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.Powers;

/// <summary>Clears the row and the column of a cell, from the bottom up.</summary>
internal sealed class BombPower(GamePlay board) : AimedPower(board, PowerId.Bomb)
{
    private const int Score = 12_000;

    private const float FlashSeconds = 0.1f;

    public override bool CanBeTaught => Board.Cells.Any(static cell => cell._Candy is { IsPlain: true });

    public override bool Wiggles(BlockManager cell) => cell is { _BlockType.IsPlayable: true, _Candy: not null };

    public override bool Accepts(BlockManager cell) => cell._BlockType.HasGround;

    public override IEnumerator<Wait> Strike(BlockManager cell)
    {
        Record(UpdatedLevelDataField.PowerPopsicle);
        return Blast(Board, cell);
    }

    /// <inheritdoc cref="GamePlay.OnBombBlastPower"/>
    public static IEnumerator<Wait> Blast(GamePlay board, BlockManager cell)
    {
        using var moving = board.Pending.Moving();
        InputController.instance.DisableInput();
        board.SpawnEffect("bomb power", cell._Block.Position with { Z = -3 });
        yield return Wait.Seconds(FlashSeconds);
        board.AddScore(Score);
        board.powerBlastSounds(isStripe: true, cell._Candy);
        board.PlayClip(GamePlaySounds.PlusPowerBlastSound);
        foreach (var target in board.GetCrossForPower(cell).OrderByDescending(static target => target._RowID))
        {
            yield return board.Start(board.DestroyThisCandy(target, fromInGameBottomPower: true));
            board.Work.MarkColumn(target._ColumnID);
        }
    }
}
