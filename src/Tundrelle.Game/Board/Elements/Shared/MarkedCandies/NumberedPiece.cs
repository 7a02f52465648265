using Tundrelle.Engine.Text;

namespace Tundrelle.Game.Board.Elements.Shared.MarkedCandies;

/// <summary>A candy whose view has a text named "counter".</summary>
public abstract class NumberedPiece(int number) : Piece
{
    public int Number { get; protected set; } = number;

    public override long State => Number;

    protected virtual string Caption => $"{Number}";

    protected override void Show(SceneObject view) => view.FindBelow("counter")!.Get<Label>()!.Text = Caption;

    /// <summary>Goes like a plain candy of its colour.</summary>
    protected void Pop(BlockManager cell)
    {
        Board.Effects.Crumbs(Candy);
        Board.Remove(cell, Candy);
    }
}
