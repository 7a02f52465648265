using Tundrelle.Game.Board.Elements.Shared.Wanderers;
using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.Monster;

/// <summary>Jelly monsters step towards the saucers at the ends of their columns. One that escapes loses the level.</summary>
public sealed class MonsterElement : Element
{
    private const int FirstFileId = 146;

    private int _placed;

    public static LevelGoal Order => LevelGoal.Order(47);

    public override IEnumerable<(CandyKind, Trait)> Traits => [(CandyKind.MovingObject, Swaps | Matches | SeeksMatches | FallenPast | Hinted | SparedByChocolate)];

    public override IEnumerable<int> FileIds => InAllColors(FirstFileId);

    public override IEnumerable<GoalLook> Goals => [new(Order, "objRobot") { Message = "txtJellyHint2" }];

    public override long State => Arrivals.State;

    internal MonsterExits Exits => field ??= new(Board);

    private MonsterArrivals Arrivals => field ??= new(Board, this);

    public override bool IsIn(LevelDocument level) => level.MovingObjects.FromTop.Count + level.MovingObjects.FromBottom.Count > 0;

    public override int? SupplyIn(LevelDocument level) => IsIn(level) ? null : CountOnCells(level);

    public override LevelDocument Vary(LevelDocument level, Chance chance)
    {
        return level with
        {
            MovingObjects = new()
            {
                FromTop = AnyEntries(), FromBottom = AnyEntries(), TopExits = AnyExits(), BottomExits = AnyExits(),
                Upwards = [.. Enumerable.Range(1, level.Grid.Columns).Where(_ => chance.Coin())],
            },
        };

        int[] AnyExits() => chance.Coin() ? [] : BoardColumns.AnyOf(level.Grid.Columns, chance);

        MovingObject[] AnyEntries() => [.. Enumerable.Range(0, chance.Range(0, 3))
            .Select(_ => new MovingObject(chance.Range(0, Candy.Colors), chance.Range(1, 6), [chance.Range(0, 6)], chance.Range(0, 3)))];
    }

    public override void Place(BlockManager cell, Candy candy, int fileId)
        => GenerateMovingObj(candy, fileId - FirstFileId + 1, fliesUp: Level.MovingObjects.Upwards.Contains(++_placed));

    /// <summary>The nearer a monster is to its end of the board, the more it is worth.</summary>
    public override int Worth(BlockManager cell)
        => cell._Candy?.Piece is MonsterPiece monster ? 40 + 10 * (monster.FliesUp ? Board.TotalRowCount - cell._RowID : cell._RowID + 1) : 0;

    /// <param name="candyNo">Its colour; 0 is any of the level's.</param>
    public MonsterPiece GenerateMovingObj(Candy candy, int candyNo, bool fliesUp)
        => Board.Dress(candy, new MonsterPiece(fliesUp), CandyKind.MovingObject, color: candyNo);

    internal void PlaceExits() => Exits.Place();

    internal IEnumerator<Wait> checkForMovingObject() => Exits.LetOneEscape();

    internal IEnumerator<Wait> MoveMovingObject() => new MonsterSteps(Board, Exits).Run();

    internal IEnumerator<Wait> BringNewOnes() => Arrivals.Run();
}
