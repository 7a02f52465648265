using Tundrelle.Engine.Animation;

namespace Tundrelle.Game.Board.Elements.Mine;

/// <summary>A cherry bomb in a crate. Four hits take a plank each, the fifth sets it off.</summary>
public sealed class MinePiece : Piece
{
    public const int FullLayers = 5;

    private const int MatchScore = 100;
    private const int BlastScore = 150;

    /// <summary>In the order in which they break.</summary>
    private static readonly string[] s_planks = ["Box/Wood-rotate", "Box/Wood-2", "Box/Wood-3", "Box/Wood-4"];

    /// <summary>The hits that it still takes; stays at 1 when it is ready.</summary>
    public int Layers { get; private set; } = FullLayers;

    public override string Picture => "";

    public override long State => Layers;

    public override bool IsHitBy(in Hit hit) => true;

    public override IEnumerator<Wait>? OnHit(BlockManager cell, Hit hit) => TakeHit(hit.FromMatch);

    public override IEnumerator<Wait>? OnRemove(BlockManager cell, Hit hit) => TakeHit(fromMatch: false);

    internal void Explode(BlockManager cell)
    {
        Board.SpawnEffect("cherry_bomb_break_final", Front);
        Board.Motion.Leave(Candy);
        Board.Remove(cell, Candy);
        foreach (var neighbour in cell._AdjacentBlocks)
            (neighbour._Candy?.Piece as MinePiece)?.Show();
    }

    protected override SceneObject MakeView() => Spawn("Prefabs/GamePlay/mine");

    protected override void Show(SceneObject view)
    {
        int taken = FullLayers - Layers;
        for (int i = 0; i < s_planks.Length; i++)
            view.Find(s_planks[i])!.Active = i >= taken;
        for (int sparks = 1; sparks <= 3; sparks++)
            view.Find($"Box/cherry_bomb_sparks-{sparks}")!.Active = sparks == taken - 1;
        if (Layers == 1)
            view.Find<StateMachine>("Box/Cherry")!.SetTrigger("shake");

        var cell = Cell;
        bool right = HoldsMine(cell?._RightAdjacentBlock);
        bool down = HoldsMine(cell?._DownAdjacentBlock);
        view.Find("rope-r")!.Active = right;
        view.Find("rope-d")!.Active = down;
        view.Find("Box/Disable-rope-h")!.Active = right || HoldsMine(cell?._LeftAdjacentBlock);
        view.Find("Box/Disable-rope-v")!.Active = down || HoldsMine(cell?._UpAdjacentBlock);
    }

    private static bool HoldsMine(BlockManager? cell) => cell?._Candy?.Piece is MinePiece;

    private IEnumerator<Wait>? TakeHit(bool fromMatch)
    {
        if (View?.Find("Box") is { } box)
        {
            box.StopTweens();
            box.LocalPosition = Vector3.Zero;
            box.ShakePosition(new Vector3(0.2f, 0, 0), 0.4f, vibrations: 30);
        }
        if (Layers == 1)
        {
            Board.Elements.Get<MineElement>().MakeReady(this);
            return null;
        }
        Layers--;
        Board.AddScore(fromMatch ? MatchScore : BlastScore);
        Board.SpawnEffect(Layers == FullLayers - 1 ? "cherry_bomb_break_1" : "cherry_bomb_break_2", Front);
        Board.PlayClip("mineLayerDestroy", limit: true);
        Show();
        return null;
    }
}
