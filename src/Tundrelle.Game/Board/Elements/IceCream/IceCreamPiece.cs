namespace Tundrelle.Game.Board.Elements.IceCream;

/// <summary>A cup of soft ice cream. It can be neither swapped nor moved by a fall.</summary>
public sealed class IceCreamPiece : Piece
{
    /// <summary>Paid when it arrives at the order.</summary>
    private const int Score = 5000;

    private const float FlightSeconds = 1;

    public override string Picture => "";

    public override IEnumerator<Wait>? OnRemove(BlockManager cell, Hit hit)
    {
        Board.Effects.Crumbs(Candy);
        if (!Board.Outcome.gameComplete && Board.Level.Objectives.Asks(IceCreamElement.Order))
            FlyToGoal(cell);
        Board.Counters.Count(IceCreamElement.Order);
        Board.Remove(cell, Candy);
        return null;
    }

    protected override SceneObject MakeView() => Spawn($"Prefabs/GamePlay/icecream{Candy.Color}");

    private void FlyToGoal(BlockManager cell)
    {
        var copy = Board.Flights.CopyOf($"Prefabs/GamePlay/CollectIceCreamFiller{Candy.Color}", cell._Block.Position);
        Board.Motion.Leave(Candy);
        Board.Flights.ToGoal(copy, IceCreamElement.Order, FlightSeconds, () => Board.AddScore(Score));
        Board.PlayClip("YogurtMachineIceCreamMoving", 0.5f);
    }
}
