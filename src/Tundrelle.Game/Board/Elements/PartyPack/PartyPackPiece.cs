using Tundrelle.Game.Board.Display;

namespace Tundrelle.Game.Board.Elements.PartyPack;

/// <summary>A gift box with the number of hits that it still takes. Its lid lifts when half of them are done.</summary>
public sealed class PartyPackPiece(int total) : Piece
{
    /// <summary>Paid for the last hit, unless a blast deals it.</summary>
    private const int LastHitScore = 500;

    public int Total { get; } = total;

    public int Left { get; private set; } = total;

    public bool IsAjar => Total < 2 || Left <= Total / 2;

    public override string Picture => IsAjar ? "party-pack-open" : "party-pack";

    public override long State => Left;

    /// <summary>Each matched cell beside it counts, so one match may count several times. Two colour bombs reach it directly.</summary>
    public override void Touch(BlockManager cell, in Hit hit)
    {
        bool counts = hit.IsBeside ? !hit.IsBarred : !hit.Spreads && Board.Pass.isFromTwoRainbow;
        if (counts && CountDown(cell))
            Board.AddScore(LastHitScore);
    }

    public override IEnumerator<Wait>? OnRemove(BlockManager cell, Hit hit)
    {
        CountDown(cell);
        return null;
    }

    protected override SceneObject MakeView() => Spawn("Prefabs/GamePlay/gift");

    protected override void Show(SceneObject view)
    {
        view.Find("spleshObj")!.Active = IsAjar;
        view.Find("count")!.ShowCount(Left);
    }

    /// <returns>Whether this hit was the last.</returns>
    private bool CountDown(BlockManager cell)
    {
        if (Left == 0 || !cell._BlockType.IsPlayable)
            return false;
        Left--;
        Board.PlayClip("partypackHit", limit: true);
        Board.SpawnEffect("gift_hit", Front);
        Show();
        Flinch();
        return Left == 0;
    }
}
