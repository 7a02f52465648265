using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Replays;

/// <summary>A swap of two neighbouring cells, a tap when both are the same, or the use of a power on them.</summary>
/// <param name="Power">The id of the power; 0 for none.</param>
public readonly record struct PlayerMove(int Row, int Column, int ToRow, int ToColumn, int Power = 0)
{
    public bool IsTap => Row == ToRow && Column == ToColumn;

    public static PlayerMove Of(BlockManager from, BlockManager? to)
        => new(from._RowID, from._ColumnID, (to ?? from)._RowID, (to ?? from)._ColumnID);

    /// <summary>Makes the move as if the player had.</summary>
    public void Make(GamePlay board, GamePlayInput input)
    {
        var from = board.CellAt(Row, Column);
        if (Power != 0)
            board.Start(UsePower(board, Power, from!, board.CellAt(ToRow, ToColumn)!));
        else if (IsTap)
            GameProcess.instance!.Start(GameProcess.instance.triggerThis(from));
        else
            input.swipeChecking(from, board.CellAt(ToRow, ToColumn));
    }

    public override string ToString() => $"{(Power == 0 ? "" : $"{Power}:")}{Row},{Column}-{ToRow},{ToColumn}";

    /// <summary>Reads "row,column-row,column", counted from 0 at the top left; a power's id and a colon may come first.</summary>
    /// <exception cref="FormatException" />
    public static PlayerMove Parse(string text)
        => Array.ConvertAll((text.Contains(':') ? text : $"0:{text}").Split(':', ',', '-'), static item => int.TryParse(item, out int number) ? number : -1)
            is [>= 0 and var power, >= 0 and var row, >= 0 and var column, >= 0 and var toRow, >= 0 and var toColumn]
            ? new PlayerMove(row, column, toRow, toColumn, power) : throw new FormatException($"'{text}' is no move.");

    /// <summary>Presses the power's button and taps the cells. A power that refuses them is disarmed again.</summary>
    private static IEnumerator<Wait> UsePower(GamePlay board, int power, BlockManager from, BlockManager to)
    {
        board.Powers.Press(power);
        yield return Wait.Until(() => InputController.canInput || board.Powers.Armed is null);
        board.Powers.Tap(from);
        if (to != from)
            board.Powers.Tap(to);
        if (board.Powers.Armed is not null)
            board.Powers.Press(power);
    }
}
