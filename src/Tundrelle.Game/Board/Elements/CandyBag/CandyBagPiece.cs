using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Board.Elements.CandyBag;

/// <summary>A bag that matches with the candies of its colour. Each match tears it further, and the last one bursts it.</summary>
public sealed class CandyBagPiece(int health, bool isFromTop) : Piece
{
    public const int FullHealth = 3;

    private const int HitScore = 500;

    /// <summary>Hits that it still takes.</summary>
    public int Health { get; private set; } = health;

    /// <summary>It has just entered and sits out one turn.</summary>
    public bool Rests { get; internal set; } = isFromTop;

    public override string Picture => "";

    public override long State => Health + (Rests ? 10 : 0);

    public override IEnumerator<Wait>? OnRemove(BlockManager cell, Hit hit) => TakeHit(cell);

    protected override SceneObject MakeView() => Spawn($"Prefabs/GamePlay/candyBag{Candy.Color}");

    protected override void Show(SceneObject view)
        => view.Find<Sprite>("CandyBag")!.PictureName = $"candy-bag/Candy_{Candy.Color}_bag{FullHealth + 1 - Health}";

    private IEnumerator<Wait>? TakeHit(BlockManager cell)
    {
        if (Health <= 1)
            return Board.Elements.Get<CandyBagElement>().Burst.Run(Candy, cell);
        Health--;
        Board.AddScore(HitScore);
        Board.PlayClip("TwisterLayerBreakSound");
        Board.SpawnEffect(Health > 1 ? $"twister_half_{Candy.Color}" : $"twister_halfTwo_{Candy.Color}", Candy.Object.Position with { Z = -5 });
        Show();
        View?.RestartTween("hit");
        return null;
    }
}
