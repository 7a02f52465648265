using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Input;

namespace Tundrelle.Game.Replays;

/// <summary>A swap of two neighbouring cells, or a tap when both are the same.</summary>
public readonly record struct PlayerMove(int Row, int Column, int ToRow, int ToColumn)
{
    public bool IsTap => Row == ToRow && Column == ToColumn;

    public static PlayerMove Of(BlockManager from, BlockManager? to)
        => new(from._RowID, from._ColumnID, (to ?? from)._RowID, (to ?? from)._ColumnID);

    /// <summary>Makes the move as if the player had.</summary>
    public void Make(GamePlay board, GamePlayInput input)
    {
        var from = board.CellAt(Row, Column);
        if (IsTap)
            GameProcess.instance!.Start(GameProcess.instance.triggerThis(from));
        else
            input.swipeChecking(from, board.CellAt(ToRow, ToColumn));
    }

    public override string ToString() => $"{Row},{Column}-{ToRow},{ToColumn}";

    /// <summary>Reads "row,column-row,column", counted from 0 at the top left.</summary>
    /// <exception cref="FormatException" />
    public static PlayerMove Parse(string text)
        => Array.ConvertAll(text.Split(',', '-'), static item => int.TryParse(item, out int number) ? number : -1)
            is [>= 0 and var row, >= 0 and var column, >= 0 and var toRow, >= 0 and var toColumn]
            ? new PlayerMove(row, column, toRow, toColumn) : throw new FormatException($"'{text}' is no move.");
}
