using Tundrelle.Game.Board.Elements.Tray;

namespace Tundrelle.Game.Board.Elements.WaterDrop;

/// <summary>Pours the drops of one destruction pass into the trays, the fullest tray first. Water that no tray takes is lost.</summary>
/// <param name="queue">The cells of the pass. Drops that stay on the board are taken out of it.</param>
internal sealed class Pouring(GamePlay board, List<BlockManager> queue)
{
    private const float GatherSeconds = 0.35f;
    private const float SwellSeconds = 0.6f;
    private const float BigDropScale = 1.8f;
    private const int DropSounds = 3;

    private readonly List<BlockManager> _dropBlocks = queue.FindAll(static cell => cell._Candy?.Piece is WaterDropPiece);

    private Vector3 BoardCentre => board.Middle;

    public IEnumerator<Wait> DropProcess()
    {
        KeepLeftover();
        int dropCount = queue.Sum(UnitsOn);
        var trays = board.Elements.Find<TrayElement>();
        while (dropCount > 0 && trays?.flowerContainer.MinBy(static tray => tray.Needed) is { } tray)
        {
            int poured = Math.Min(tray.Needed, dropCount);
            tray.Needed -= poured;
            dropCount -= poured;
            if (_dropBlocks.Count > 0)
                yield return board.Start(Carry(poured, tray));
            yield return board.Start(trays.fillingTray(tray));
        }
    }

    private static int UnitsOn(BlockManager cell) => (cell._Candy?.Piece as WaterDropPiece)?.Amount ?? 0;

    /// <summary>The units that make no whole compartment stay on the board, in the smallest drops.</summary>
    private void KeepLeftover()
    {
        int rest = _dropBlocks.Sum(UnitsOn) % TrayCover.Quarter;
        foreach (var cell in _dropBlocks.OrderBy(UnitsOn).ToList())
        {
            if (rest == 0)
                break;
            queue.Remove(cell);
            int units = UnitsOn(cell);
            if (units > rest)
            {
                cell._Candy!.Count = rest - 1;
                break;
            }
            rest -= units;
            _dropBlocks.Remove(cell);
            board.SpawnEffect("water-drop splash", cell._Block.Position with { Z = -7 });
        }
    }

    /// <summary>Drops holding this many units merge in the middle of the board, and set off for the tray as one.</summary>
    private IEnumerator<Wait> Carry(int units, TrayCover tray)
    {
        var centre = BoardCentre;
        for (int sent = 0; units > 0 && _dropBlocks.Count > 0; sent++)
        {
            var cell = _dropBlocks[0];
            _dropBlocks.RemoveAt(0);
            units -= UnitsOn(cell);
            if (queue.Contains(cell) && cell._Candy is { } candy)
                board.Motion.Leave(candy);
            board.Flights.To(board.Flights.Copy(WaterDropPiece.Drop, cell._Block.Position), centre, GatherSeconds, bend: 0.4f);
            if (sent < DropSounds)
                board.PlayClip($"waterDrop{sent + 1}", Delay: sent * GatherSeconds / DropSounds);
        }
        yield return Wait.Seconds(GatherSeconds);

        board.SpawnEffect("water-drop", centre with { Z = -7 });
        var big = board.Flights.Copy(WaterDropPiece.Drop, centre);
        big?.ScaleTo(big.LocalScale * BigDropScale, SwellSeconds).Ease(Ease.OutElastic).Only(Axes.XY);
        yield return Wait.Seconds(SwellSeconds);

        big?.StopTweens();
        board.Flights.To(big, tray.Cell._Block.Position, TrayElement.PourSeconds, bend: 0.5f);
    }
}
