namespace Tundrelle.Game.Board.Elements.Ingredient;

/// <summary>A sundae on its way to an exit.</summary>
/// <param name="glass">Which of the pictures it shows, from 1.</param>
public sealed class IngredientPiece(int glass) : Piece
{
    /// <summary>It has reached an exit and is never collected a second time.</summary>
    public bool HasArrived { get; internal set; }

    public override string Picture { get; } = $"ingredient/glass{glass}";

    public override long State => HasArrived ? 1 : 0;

    public override IEnumerator<Wait>? OnRemove(BlockManager cell, Hit hit)
    {
        Board.Remove(cell, Candy);
        return null;
    }
}
