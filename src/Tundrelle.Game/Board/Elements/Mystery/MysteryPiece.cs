using Tundrelle.Engine.Animation;

namespace Tundrelle.Game.Board.Elements.Mystery;

/// <summary>One mystery. Its candy stays on the cell when it opens, unless the surprise takes it.</summary>
public sealed class MysteryPiece : Piece
{
    private const string mysteryObjBreak = nameof(mysteryObjBreak);

    private const int Score = 350;
    private const float OpenSeconds = 0.3f;

    public override string Picture => "";

    public override IEnumerator<Wait> OnRemove(BlockManager cell, Hit hit) => case40(cell);

    protected override SceneObject MakeView()
    {
        var view = Spawn($"Prefabs/GamePlay/mysteryObj{Candy.Color}");
        view.Get<StateMachine>()!.Play("idle", World.Looks.Fraction());
        return view;
    }

    private IEnumerator<Wait> case40(BlockManager b)
    {
        Board.AddScore(Score);
        Board.PlayClip(mysteryObjBreak);
        Board.SpawnEffect($"mystery splash_{Candy.Color}", b._Block.Position - Vector3.UnitZ);
        View?.Get<StateMachine>()!.SetTrigger("open");
        yield return Wait.Seconds(OpenSeconds);
        if (Cell is not { } cell)
            yield break;
        Board.Undress(Candy);
        Board.Elements.Get<MysteryElement>().Surprises.generateAsPerPro(cell, SurpriseKind.Mystery);
    }
}
