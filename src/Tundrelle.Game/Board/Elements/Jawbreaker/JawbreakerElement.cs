using Tundrelle.Game.Board.Gravity.Top;
using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.Jawbreaker;

/// <summary>Only specials and powers break a jawbreaker; matches beside it do nothing. Level files know the single one only.</summary>
public sealed class JawbreakerElement : Element
{
    private const int FromTop = 98;

    public static LevelGoal Order => LevelGoal.Order(27);

    public override IEnumerable<(CandyKind, Trait)> Traits => [(CandyKind.PowerBlast, Swaps | LetsFire | Taken | TakenByBombs | Shields)];

    public override IEnumerable<int> FileIds => [166];

    public override IEnumerable<TopKind> TopKinds => [new(FromTop, TopRule.Bunch)];

    public override IEnumerable<GoalLook> Goals => [new(Order, "objPowerBlast")];

    public override void Place(BlockManager cell, Candy candy, int fileId) => GeneratePowerBlastObj(candy);

    public override void Enter(TopArrival arrival, int kind) => GeneratePowerBlastObj(arrival.Candy);

    public override int Worth(BlockManager cell) => 2 * WorthOf<JawbreakerPiece>(cell, Order);

    /// <summary>While jawbreakers are ordered and none is on the board, a bunch enters next.</summary>
    public void Force() => KeepOnBoard<JawbreakerPiece>(Order, FromTop);

    public void GeneratePowerBlastObj(Candy Candy, bool doubleLayer = false)
        => Board.Dress<Piece>(Candy, doubleLayer ? new DoubleJawbreakerPiece() : new JawbreakerPiece(), CandyKind.PowerBlast, CandyLook.PowerBlastObj);

    /// <summary>Makes one of two by two cells.</summary>
    /// <param name="blockForBig">Its top left cell, which holds a candy.</param>
    public void GeneratePowerBlastObj(BlockManager blockForBig)
    {
        var parts = new List<Piece>();
        foreach (var cell in (BlockManager?[])[blockForBig._DownAdjacentBlock, blockForBig._RightDownAdjacentBlock, blockForBig._RightAdjacentBlock])
        {
            if (cell?._Candy is { } candy)
                parts.Add(Board.Dress(candy, new BigJawbreakerPiece.Part(), CandyKind.Rock, CandyLook.PowerBlastObj));
        }
        Board.Dress(blockForBig._Candy!, new BigJawbreakerPiece(parts), CandyKind.PowerBlast, CandyLook.PowerBlastObj);
    }

    internal static void ShowBreak(GamePlay board, Vector3 place)
    {
        board.PlayClip("jawbreaker_power_breaker", limit: true);
        board.SpawnEffect("power_break_new", place);
    }
}
