namespace Tundrelle.Game.Board;

public sealed partial class GamePlay
{
    /// <summary>Puts every candy exactly onto its cell.</summary>
    public void ResetBoardPosition()
    {
        foreach (var cell in Cells)
        {
            if (cell._Candy is { } candy)
                candy.Object.LocalPosition = cell._Block.LocalPosition with { Z = candy.Object.LocalPosition.Z };
        }
    }
}
