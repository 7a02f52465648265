using Tundrelle.Engine.Binding;
using Tundrelle.Game.Board.Numbers;

namespace Tundrelle.Game.Board.Elements.Shared.MarkedCandies;

/// <summary>A candy with a badge that gives moves or seconds when it is removed, unless the level is decided.</summary>
/// <param name="bonus">Null where the level names none.</param>
public abstract class BonusPiece(int? bonus, [NamesContent(ContentKind.Template)] string badge) : NumberedPiece(bonus ?? CountList.Usual)
{
    private const float FlightSeconds = 0.5f;

    protected override string Caption => $"+{Number}";

    /// <summary>Does the level count what it gives?</summary>
    protected abstract bool IsOfUse { get; }

    public override IEnumerator<Wait>? OnRemove(BlockManager cell, Hit hit)
    {
        if (IsOfUse && Board.Outcome is { gameOver: false, gameComplete: false, askedOnce: false })
        {
            Give();
            Fly();
        }
        Pop(cell);
        return null;
    }

    protected abstract void Give();

    protected override SceneObject MakeView() => Spawn(badge);

    private void Fly()
    {
        Board.PlayClip("MovesGoingUpSound", limit: true);
        if (Board.Flights.CopyOf(badge, Candy.Object.Position) is not { } copy)
            return;
        Show(copy);
        View?.Active = false;
        copy.LocalScale *= 2;
        var counter = Board.Hud.PlaceOfMoves;
        Board.Flights.To(copy, counter, FlightSeconds, bend: 0.8f, shown: () => Board.SpawnEffect("objective collect1", counter));
    }
}
