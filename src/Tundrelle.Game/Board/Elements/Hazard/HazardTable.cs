using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.Hazards;

/// <summary>Turns a cell into a hazard by its number: 0 empty, 1 to 12 walnuts, 13 to 15 wire, 16 to 19 jelly.</summary>
public static class HazardTable
{
    private static readonly CellCode[] s_codes = [47, 9, 10, 11, 12, 13, 14, 27, 28, 29, 30, 31, 32, 39, 40, 41, 42, 43, 44, 45];

    /// <summary>Wire needs a candy. Without one, or for another number, the cell stays as it is.</summary>
    public static void Apply(GamePlay board, BlockManager cell, int kind)
    {
        if (kind >= s_codes.Length || s_codes[kind].IsWired && cell._Candy is null)
            return;
        var code = s_codes[kind];
        var (jelly, stone) = (cell.JellyLayers, cell.StoneLayers);
        if (!code.StartsWithCandy && cell._Candy is { } lost)
            board.Remove(cell, lost, shrinks: false);
        if (!code.IsPlayable)
            cell._Candy?.Count = 0;
        cell._BlockType = cell._Candy is null ? code.Emptied : code;
        if (code.IsWired)
            cell._Candy!.Object.LocalScale = new Vector3(0.85f, 0.85f, 1);
        cell.Show();
        board.Goals.Add(Objective.Jelly, cell.JellyLayers - jelly);
        board.Goals.Add(Objective.Stone, cell.StoneLayers - stone);
        board.Work.LookAgain(cell);
    }
}
