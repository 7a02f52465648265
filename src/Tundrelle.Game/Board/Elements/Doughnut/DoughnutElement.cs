using Tundrelle.Game.Board.Gravity.Top;
using Tundrelle.Game.Board.Numbers;
using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.Doughnut;

/// <summary>
/// A box opens at its first hit and leaves doughnuts, which match like a candy of their colour and count for several. Level
/// files call the box a double counter, and list the colours with their chances and counts.
/// </summary>
public sealed class DoughnutElement : Element
{
    private const int BoxWorth = 8;

    private Odds _colors = null!;

    public override IEnumerable<(CandyKind, Trait)> Traits =>
    [
        (CandyKind.DoubleCounter, Swaps | LetsFire | Taken | TakenByColor | HintGives | WigglesForSwap | SparedByChocolate),
        (CandyKind.Doughnut, Swaps | Matches | SeeksMatches | LetsFire | Taken | TakenByColor | Hinted | WigglesForSwap),
    ];

    public override IEnumerable<int> FileIds => [165];

    public override IEnumerable<TopKind> TopKinds => [new(97)];

    public override LevelDocument Vary(LevelDocument level, Chance chance) => level with
    {
        Colors = level.Colors with { DoubleCounters = [new(chance.Range(1, 4), 60, chance.Range(0, 12)), new(4, 30, 3)] },
    };

    public override void Begin() => _colors = new Odds([.. Level.Colors.DoubleCounters.Select(static entry => new WeightedId(entry.Color, entry.Percent))]);

    public override void Place(BlockManager cell, Candy candy, int fileId) => MakeBox(candy);

    public override void Enter(TopArrival arrival, int kind) => MakeBox(arrival.Candy);

    public override int Worth(BlockManager cell)
        => cell._Candy is { Piece: DoughnutPiece } candy && Board.Goals.IsOpen(LevelGoal.Order(candy.Color - 1)) ? 4 * candy.Count : 0;

    public override int WorthBeside(BlockManager cell, int color) => cell._Candy?.Piece is DoughnutBoxPiece ? BoxWorth : 0;

    /// <summary>Turns a box into its doughnuts; the cascade then checks whether they match.</summary>
    internal void Unpack(BlockManager cell, Candy box)
    {
        int color = Board.Forced.DoughnutColor > 0 ? Board.Forced.DoughnutColor : DrawColor();
        Board.Dress(box, new DoughnutPiece(), CandyKind.Doughnut, color: color);
        Board.updateCandyCount(cell, Level.Colors.DoubleCounters.FirstOrDefault(entry => entry.Color == color)?.Count ?? 1);
        Board.Work.MarkCell(cell);
        Board.Work.affectedBlockTemp.AddOnce(cell);
    }

    private void MakeBox(Candy candy) => Board.Dress(candy, new DoughnutBoxPiece(), CandyKind.DoubleCounter, CandyLook.DcObj, color: 0);

    /// <summary>Without a list, any of the level's colours.</summary>
    private int DrawColor() => _colors.IsEmpty ? World.Rules.Pick(Board.Session.ColorComb) : _colors.DrawOrAny(World.Rules, 1, Candy.Colors);
}
