namespace Tundrelle.Game.Board.Elements.Butterfly;

/// <summary>A butterfly of its candy's colour in a glass case. It scores only where the level orders butterflies.</summary>
public sealed class ButterflyPiece : Piece
{
    private const int Score = 5000;
    private const float TakeOffSeconds = 0.1f;
    private const float WhooshDelay = 0.5f;

    public override string Picture => "";

    public override bool IsHitBy(in Hit hit) => hit.IsBeside && !hit.IsBarred && hit.Color == Candy.Color;

    public override IEnumerator<Wait> OnHit(BlockManager cell, Hit hit) => Collect(cell);

    public override void Touch(BlockManager cell, in Hit hit)
    {
        if (hit.IsHammer && !hit.IsBeside && cell._BlockType.IsPlayable)
            Board.Pending.Run(Collect(cell));
    }

    protected override SceneObject MakeView() => Spawn($"Prefabs/GamePlay/Butterfly{Candy.Color}");

    private IEnumerator<Wait> Collect(BlockManager b)
    {
        var (order, place, color) = (ButterflyElement.Order, Front, Candy.Color);
        Board.Counters.Count(order);
        Board.Remove(b, Candy);
        if (!Board.Goals.IsOpen(order))
            yield break;
        Board.SpawnEffect("matal_glass_break", place);
        Board.PlayClip("GlassBreakSound");
        Board.Turn.destroyedCollectibles++;
        yield return Wait.Seconds(TakeOffSeconds);
        Board.PlayClip("YogurtMachineIceCreamMoving", WhooshDelay);
        Board.Flights.ToGoal(Board.Flights.CopyOf($"Prefabs/GamePlay/butterflySmall{color}", place), order, rule: () => Board.AddScore(Score));
    }
}
