namespace Tundrelle.Game.Board.Areas;

/// <summary>Collects the candies of one colour from the whole board, top row first.</summary>
internal sealed class SameColor(GamePlay board)
{
    /// <summary>The source comes first and goes with the others, as a plain candy of its colour.</summary>
    public List<BlockManager> Collect(BlockManager source)
    {
        if (source._Candy is not { } candy)
            return [];
        candy.Kind = CandyKind.Plain;
        candy.Look = CandyLook.None;
        var area = new List<BlockManager> { source };
        Add(candy.Color, area, fromPower: false);
        return area;
    }

    public void Add(int color, List<BlockManager> area, bool fromPower, CandyLook look = CandyLook.None)
    {
        foreach (var cell in board.Cells)
        {
            if (Admission.IsOfColor(cell, color, look))
                board.AddToListIfValid(cell, area, fromPower);
        }
    }
}
