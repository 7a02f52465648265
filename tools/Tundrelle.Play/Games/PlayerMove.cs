using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Cells;
using Tundrelle.Game.Board.Input;

namespace Tundrelle.Play.Games;

/// <summary>A swap of two neighbouring cells, or a tap when both are the same.</summary>
internal readonly record struct PlayerMove(int Row, int Column, int ToRow, int ToColumn)
{
    public bool IsTap => Row == ToRow && Column == ToColumn;

    public static PlayerMove Of(BlockManager from, BlockManager? to)
        => new(from._RowID, from._ColumnID, (to ?? from)._RowID, (to ?? from)._ColumnID);

    /// <summary>Makes the move as the player's finger would.</summary>
    public void Make(GamePlay board, GamePlayInput input)
    {
        var from = board.CellAt(Row, Column);
        if (IsTap)
            GameProcess.instance!.Start(GameProcess.instance.triggerThis(from));
        else
            input.swipeChecking(from, board.CellAt(ToRow, ToColumn));
    }

    public override string ToString() => $"{Row},{Column}-{ToRow},{ToColumn}";

    public static PlayerMove Parse(string text)
    {
        int[] parts = text.Split(',', '-') is { Length: 4 } items ? Array.ConvertAll(items, int.Parse) : throw new FormatException($"'{text}' is no move.");
        return new PlayerMove(parts[0], parts[1], parts[2], parts[3]);
    }
}
