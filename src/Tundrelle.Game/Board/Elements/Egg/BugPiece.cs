using Tundrelle.Engine.Animation;

namespace Tundrelle.Game.Board.Elements.Egg;

/// <summary>A hatched angel or devil. It has no turn, and a hit only startles it.</summary>
public sealed class BugPiece(bool isPositive) : Piece
{
    public override string Picture => "";

    public override bool IsHitBy(in Hit hit) => true;

    public override IEnumerator<Wait>? OnHit(BlockManager cell, Hit hit) => Startle(hit.Color);

    public override IEnumerator<Wait>? OnRemove(BlockManager cell, Hit hit) => Startle(color: 1);

    /// <summary>A devil flaps its wings and glows only in a level that gives it an interval of one move.</summary>
    protected override SceneObject MakeView()
    {
        if (isPositive)
            return Spawn("Prefabs/GamePlay/Angle");
        var view = Spawn("Prefabs/GamePlay/Devil");
        bool isRestless = Board.Level.Counters.NegativeBugMoves == 1;
        view.Find("negative-demon-move")!.Active = isRestless;
        view.Find<ClipPlayer>("body/wings")!.Speed = isRestless ? 1 : 0;
        return view;
    }

    /// <param name="color">That of the splash; 0 for any.</param>
    private IEnumerator<Wait>? Startle(int color)
    {
        Board.PlayClip("smallYetiHitSound", limit: true);
        if (!World.IsHeadless)
            Board.SpawnEffect($"small_yeti_hit_{(color > 0 ? color : World.Looks.Range(1, Candy.Colors + 1))}", Front);
        Flinch();
        return null;
    }
}
