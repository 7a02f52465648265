using Tundrelle.Game.Board.Gravity.Top;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.Shared.Collectors;

/// <summary>The element of a <see cref="GatheringPiece"/>.</summary>
/// <param name="goal">What its pieces are collected for.</param>
public abstract class GatheringElement<T>(CandyKind candyKind, CandyLook look, LevelGoal goal) : Element where T : GatheringPiece, new()
{
    private const int UnitWorth = 12;
    private const int BadgeWorth = 2;

    public override void Place(BlockManager cell, Candy candy, int fileId) => Generate(candy);

    public override void Enter(TopArrival arrival, int kind) => Generate(arrival.Candy);

    public T Generate(Candy candy) => Board.Dress(candy, new T(), candyKind, look, Board.Session.CommonColor);

    public override int Worth(BlockManager cell) => IsWanted(cell) ? UnitWorth : 0;

    public override int WorthBeside(BlockManager cell, int color) => IsWanted(cell) ? BadgeWorth : 0;

    /// <summary>A random level gets some with every move.</summary>
    public override LevelDocument Vary(LevelDocument level, Chance chance)
        => level with { TopEntries = [.. level.TopEntries, new(TopKinds.First().Id, 200, [1]) { Counters = [chance.Range(1, 6)] }] };

    private bool IsWanted(BlockManager cell) => cell._Candy?.Piece is T && Board.Goals.IsOpen(goal);
}
