namespace Tundrelle.Game.Board.Elements.Egg;

/// <summary>The egg of an angel (positive) or of a devil. The first hit cracks it.</summary>
public sealed class EggPiece(bool isPositive, bool isCracked) : Piece
{
    private const int AngelScore = 250;

    public bool IsPositive => isPositive;

    public bool IsCracked { get; private set; } = isCracked;

    public override string Picture => (isPositive ? "eggPositive" : "eggNegative") + (IsCracked ? "_cracked" : "");

    public override long State => IsCracked ? 1 : 0;

    public override bool IsHitBy(in Hit hit) => true;

    public override IEnumerator<Wait>? OnHit(BlockManager cell, Hit hit) => TakeHit();

    public override IEnumerator<Wait>? OnRemove(BlockManager cell, Hit hit) => TakeHit();

    private IEnumerator<Wait>? TakeHit()
    {
        if (IsCracked)
        {
            Hatch();
        }
        else
        {
            IsCracked = true;
            Board.PlayClip("EggShaking", limit: true);
            Board.SpawnEffect("egg crack", Front);
            Show();
        }
        Flinch();
        return null;
    }

    private void Hatch()
    {
        if (isPositive)
            Board.AddScore(AngelScore);
        Board.Counters.Count(EggElement.OrderOf(isPositive));
        Board.PlayClip("Appear", limit: true);
        Board.SpawnEffect(isPositive ? "angel egg break" : "devil egg break", Front);
        Board.Elements.Get<EggElement>().GenerateBug(Candy, isPositive);
    }
}
