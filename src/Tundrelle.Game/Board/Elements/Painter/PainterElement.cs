using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.Painter;

/// <summary>An icing gun. Once an effect has hit it, it gives the plain candies in line with its nozzle one colour.</summary>
public sealed class PainterElement : Element
{
    private const float SpraySeconds = 0.25f;

    /// <summary>Those hit since the board last came to rest, once for each hit.</summary>
    private readonly List<PainterPiece> _hit = [];

    public override IEnumerable<(CandyKind, Trait)> Traits
        => [(CandyKind.ObjectD, Taken | StopsFalls | HammerProof | SparedByChocolate | BarsFrogs | PassedByMonsters)];

    public override IEnumerable<int> FileIds => [90];

    public override void Place(BlockManager cell, Candy candy, int fileId) => GenerateObjD(candy, direction: 0);

    /// <param name="direction">1 up, 2 right, 3 down, 4 left; 0 for any.</param>
    public PainterPiece GenerateObjD(Candy candy, int direction)
        => Board.Dress(candy, new PainterPiece(direction == 0 ? AnyDirection() : direction, _hit.Add), CandyKind.ObjectD, CandyLook.ObjD);

    public override string? FindFault() => _hit.Count > 0 ? "a painter was hit and has not painted" : null;

    /// <summary>Each painter that was hit paints, then turns at random.</summary>
    public void Paint()
    {
        foreach (var painter in _hit)
        {
            if (painter.Line() is { Count: > 0 } line)
                Paint(painter, line, World.Rules.Pick(Board.Session.ColorComb));
            painter.Turn(AnyDirection(), after: SpraySeconds);
        }
        _hit.Clear();
    }

    private int AnyDirection() => World.Rules.Range(1, 5);

    private void Paint(PainterPiece painter, List<BlockManager> line, int color)
    {
        Board.PlayClip("painterSpray", limit: true);
        Board.Flights.To(Board.SpawnEffect($"five match trail-{color}", painter.Front), line[^1]._Block.Position, SpraySeconds);
        foreach (var cell in line)
        {
            if (cell._Candy is not { IsPlain: true } candy)
                continue;
            Board.changeCandyColor(candy, color);
            Board.Work.affectedBlockTemp.AddOnce(cell);
            Board.SpawnEffect($"paint_splash_{color}", cell.Front);
        }
    }
}
