using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.State;

namespace Tundrelle.Game.Board.Elements.Jawbreaker;

/// <summary>The top left cell of a jawbreaker of two by two cells. Only blasts on this cell hurt it, and only one in a move.</summary>
/// <param name="parts">What stands on its other cells.</param>
public sealed class BigJawbreakerPiece(IReadOnlyList<Piece> parts) : Piece
{
    private const int FullHealth = 3;
    private const string Ball = "PowerBlastObj";

    private int _health = FullHealth;
    private TurnState? _hitIn;

    public override string Picture => "";

    public override long State => _health;

    public override IEnumerator<Wait>? OnRemove(BlockManager cell, Hit hit)
    {
        if (_hitIn == Board.Turn)
            return null;
        _hitIn = Board.Turn;
        if (--_health > 0)
        {
            JawbreakerElement.ShowBreak(Board, Front + new Vector3(1, -1, 0) * GamePlay.ObjectBaseScale / 2);
            View?.Find(Ball)!.ShakePosition(new Vector3(-0.2f, 0, 0), 0.5f, vibrations: 50);
            Show();
            return null;
        }
        Board.Counters.Count(JawbreakerElement.Order);
        foreach (var piece in parts.Prepend(this))
        {
            if (piece.Cell is not { } freed)
                continue;
            JawbreakerElement.ShowBreak(Board, piece.Front);
            Board.Remove(freed, piece.Candy);
        }
        return null;
    }

    protected override SceneObject MakeView() => Spawn("Prefabs/GamePlay/PowerBlastObjBig");

    protected override void Show(SceneObject view) => view.Find<Sprite>(Ball)!.PictureName = $"jawbreaker_obj-{FullHealth + 1 - _health}";

    /// <summary>Holds one of the other cells, as an unseen rock.</summary>
    internal sealed class Part : Piece
    {
        public override string Picture => "";
    }
}
