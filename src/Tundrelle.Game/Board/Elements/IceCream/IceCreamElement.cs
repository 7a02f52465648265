using Tundrelle.Game.Board.Gravity.Top;
using Tundrelle.Game.Board.Numbers;
using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.IceCream;

/// <summary>Ice creams stay where they are put. A match of their colour collects them.</summary>
public sealed class IceCreamElement : Element
{
    /// <summary>Add the colour for the top kind of ice creams that come several at a time, and one at a time.</summary>
    private const int SeveralBase = 26;
    private const int SingleBase = 44;

    public static LevelGoal Order => LevelGoal.Order(43);

    public override IEnumerable<(CandyKind, Trait)> Traits
        => [(CandyKind.IceCream, Matches | FallenPast | HintJoins | SparedByChocolate | BarsBags | PassedByMonsters)];

    public override IEnumerable<TopKind> TopKinds
        => [.. InAllColors(SeveralBase + 1, TopRule.Several), .. InAllColors(SingleBase + 1, TopRule.Single)];

    public override IEnumerable<GoalLook> Goals => [new(Order, "objYogurt") { Message = "txt_levelObj", IsForTable = true }];

    private Odds Flavors => field ??= new(Level.Colors.IceCreams);

    public override void Enter(TopArrival arrival, int kind) => GenerateIceCream(arrival.Candy, kind - (kind > SingleBase ? SingleBase : SeveralBase));

    public override int Worth(BlockManager cell) => cell._Candy?.Piece is IceCreamPiece ? 40 : 0;

    public IceCreamPiece GenerateIceCream(Candy candy, int candyNo) => Board.Dress(candy, new IceCreamPiece(), CandyKind.IceCream, color: candyNo);

    /// <summary>A colour by the level's chances. An entry without a colour, like an empty list, stands for any of the level's.</summary>
    public int getIceCreamAsPerProb()
        => Flavors.DrawOrAny(World.Rules, 0, 0) is var color and > 0 ? color : World.Rules.Pick(Board.Session.ColorComb);
}
