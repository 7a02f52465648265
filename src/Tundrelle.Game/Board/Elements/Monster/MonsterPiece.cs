using Tundrelle.Game.Board.Display;

namespace Tundrelle.Game.Board.Elements.Monster;

/// <summary>A jelly monster. It matches with the candies of its colour, and one match collects it.</summary>
/// <param name="fliesUp">It flies towards the top; otherwise it walks down.</param>
public sealed class MonsterPiece(bool fliesUp) : Piece
{
    private const int Score = 2000;

    public bool FliesUp => fliesUp;

    public override string Picture => "";

    public override long State => fliesUp ? 1 : 0;

    internal string Template => fliesUp ? $"Prefabs/GamePlay/jelly_monster_fly_{Candy.Color}" : $"Prefabs/GamePlay/jelly_monster_{Candy.Color}";

    public override IEnumerator<Wait> OnRemove(BlockManager cell, Hit hit) => Collect(cell);

    /// <summary>The next cell in its direction, whatever that holds.</summary>
    internal BlockManager? Ahead(BlockManager? cell) => fliesUp ? cell?._UpAdjacentBlock : cell?._DownAdjacentBlock;

    protected override SceneObject MakeView() => Spawn(Template);

    private IEnumerator<Wait> Collect(BlockManager cell)
    {
        Board.AddScore(Score);
        Board.Counters.Count(MonsterElement.Order);
        Board.SpawnEffect($"jelly_monster_splash{Candy.Color}", Front);
        Animate("hit");
        if (Board.Goals.IsOpen(MonsterElement.Order))
        {
            var copy = Board.Flights.CopyOf(Template, Candy.Object.Position);
            copy?.Animate("hit");
            Board.Motion.Leave(Candy);
            Board.Flights.ToGoal(copy, MonsterElement.Order);
            Board.PlayClip("jellyMonCollect", 0.2f);
        }
        Board.Remove(cell, Candy);
        yield return Wait.NextFrame;
    }
}
