using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.Egg;

/// <summary>An egg falls like a candy until its second hit hatches an angel or a devil. That bug stays on its cell for good.</summary>
public sealed class EggElement : Element
{
    private const int Angel = 51;
    private const int Devil = 52;
    private const int AngelEgg = 53;
    private const int DevilEgg = 54;

    public override IEnumerable<(CandyKind, Trait)> Traits =>
    [
        (CandyKind.Egg, Swaps | Clicks | SeeksMatches | LetsFire | Taken | HintGives | HammerProof | Exchanged | SparedByChocolate | BarsFrogs),
        (CandyKind.Bug, Taken | StopsFalls | StopsSlides | SparedByChocolate | BarsFrogs | BarsIceBags | PassedByMonsters),
    ];

    public override IEnumerable<int> FileIds => [Angel, Devil, AngelEgg, DevilEgg];

    public override IEnumerable<GoalLook> Goals => [new(OrderOf(isPositive: true), "eggPositive"), new(OrderOf(isPositive: false), "eggNegative")];

    /// <summary>The order that counts the hatched eggs of a kind.</summary>
    public static LevelGoal OrderOf(bool isPositive) => LevelGoal.Order(isPositive ? 28 : 29);

    /// <summary>An angel's egg in a level file has taken its first hit already.</summary>
    public override void Place(BlockManager cell, Candy candy, int fileId)
    {
        if (fileId is Angel or Devil)
            GenerateBug(candy, isPositive: fileId == Angel);
        else
            GenerateEgg(candy, isPositive: fileId == AngelEgg, isCracked: fileId == AngelEgg);
    }

    public override int Worth(BlockManager cell) => cell._Candy?.Piece is EggPiece egg ? WorthOf<EggPiece>(cell, OrderOf(egg.IsPositive)) : 0;

    public override int WorthBeside(BlockManager cell, int color) => Worth(cell);

    public void GenerateEgg(Candy Candy, bool isPositive, bool isCracked = false)
    {
        var egg = Board.Dress(Candy, new EggPiece(isPositive, isCracked), CandyKind.Egg, isPositive ? CandyLook.EggP : CandyLook.EggN);
        if (isPositive)
            Board.SpawnEffect("power change 1", egg.Front);
    }

    public void GenerateBug(Candy Candy, bool isPositive)
        => Board.Dress(Candy, new BugPiece(isPositive), CandyKind.Bug, isPositive ? CandyLook.BugP : CandyLook.BugN);
}
