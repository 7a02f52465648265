using Tundrelle.Game.Board.Display;

namespace Tundrelle.Game.Board.Elements.Mystery;

/// <summary>One mystery. Its candy stays on the cell when it opens, unless the surprise takes it.</summary>
public sealed class MysteryPiece : Piece
{
    private const int Score = 350;
    private const float OpenSeconds = 0.3f;

    public override string Picture => "";

    public override IEnumerator<Wait> OnRemove(BlockManager cell, Hit hit) => Open(cell);

    protected override SceneObject MakeView() => Spawn($"Prefabs/GamePlay/mysteryObj{Candy.Color}").Idling();

    private IEnumerator<Wait> Open(BlockManager b)
    {
        Board.AddScore(Score);
        Board.PlayClip("mysteryObjBreak");
        Board.SpawnEffect($"mystery splash_{Candy.Color}", b.Front);
        Animate("open");
        yield return Wait.Seconds(OpenSeconds);
        if (Cell is not { } cell)
            yield break;
        Board.Undress(Candy);
        Board.Elements.Get<MysteryElement>().Surprises.generateAsPerPro(cell, SurpriseKind.Mystery);
    }
}
