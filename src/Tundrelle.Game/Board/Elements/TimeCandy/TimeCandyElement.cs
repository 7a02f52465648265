using Tundrelle.Game.Board.Elements.Shared.MarkedCandies;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.TimeCandy;

/// <summary>A candy that gives seconds in a timed level.</summary>
public sealed class TimeCandyElement : Element
{
    public override IEnumerable<(CandyKind, Trait)> Traits => [(CandyKind.TimeAdd, AsCandy | BesideBomb | HammerProof)];

    public override IEnumerable<int> FileIds => [17];

    public override void Place(BlockManager cell, Candy candy, int fileId) => GenerateTimeAddCandy(candy);

    /// <param name="time">The level's usual bonus when none is given.</param>
    public void GenerateTimeAddCandy(Candy candy, int? time = null)
        => Board.Dress(candy, new TimeCandyPiece(time ?? Level.Counters.AddedTime), CandyKind.TimeAdd);

    private sealed class TimeCandyPiece(int? seconds) : BonusPiece(seconds, "Prefabs/GamePlay/extraTime")
    {
        protected override bool IsOfUse => Board.Counters.timeCounter > 0;

        protected override void Give() => Board.Hud.ShowMoves(Board.Counters.timeCounter += Number);
    }
}
