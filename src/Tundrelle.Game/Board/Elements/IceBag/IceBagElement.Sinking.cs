using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Display;
using Tundrelle.Game.Board.Elements.Shared.Wanderers;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.Elements.IceBag;

/// <summary>How full bags sink and leave.</summary>
public sealed partial class IceBagElement
{
    private const int CollectScore = 1000;
    private const float WatchSeconds = 0.1f;
    private const float SinkSeconds = 0.5f;
    private const float EnterSeconds = 0.2f;
    private const float PackSeconds = 2;

    /// <summary>Hints come later while a parcel flies, and after a move in which a bag has sunk.</summary>
    private const float FlightHintPause = 3;
    private const float SinkHintPause = 0.5f;

    /// <summary>The machines' views, by the cell above each.</summary>
    private readonly Dictionary<BlockManager, SceneObject?> _machines = [];

    private readonly List<int> _exitColumns = [];
    private Routine? _parcelFlight;
    private bool _hasSunk;

    public override float HintDelay => (_parcelFlight is { IsAlive: true } ? FlightHintPause : 0) + (_hasSunk ? SinkHintPause : 0);

    public override void BeginMove() => _hasSunk = false;

    /// <summary>Puts a machine under the lowest cell of each exit column, unless a teleport leads on from it.</summary>
    internal void PlaceExits()
    {
        foreach (var cell in Board.LowestCells(Level.Diamonds.Exits.Distinct()))
        {
            _exitColumns.Add(cell._ColumnID);
            if (cell.TeleportExit is null)
                _machines[cell] = Board.SpawnView("Prefabs/GamePlay/Fish_Trempoline2", cell._Block);
        }
    }

    /// <summary>Before the input gate opens: the full bags sink one after another, and the board settles after each.</summary>
    internal IEnumerator<Wait> CheckForReplacingIceBag()
    {
        while (!Board.Outcome.IsDecided && Board.All<IceBagPiece>().Find(CanMove) is { Cell: { } cell } bag)
        {
            if (_machines.ContainsKey(cell))
            {
                Board.Pending.Run(Pack(bag, cell));
                continue;
            }
            yield return Board.Start(Sink(bag, cell, IceBagWay.Next(Board, cell)!));
            yield return Board.Start(Board.Settle());
        }
    }

    /// <summary>A conveyor may have carried a waiting bag to a machine.</summary>
    private bool CanMove(IceBagPiece bag)
        => bag is { IsWaiting: true, Cell: { } cell } && (_machines.ContainsKey(cell) || IceBagWay.Next(Board, cell) is not null);

    /// <summary>Gives the bags a turn if the end of a move is already running and may be past theirs.</summary>
    private void AskForTurn()
    {
        if (Board.IsEndingMove)
            Board.Start(Board.afterMove(countMove: false, affected: false));
    }

    /// <summary>Sinks a bag whose way opens outside a move, say after a pause or a rescue. The wait is not pending work.</summary>
    private IEnumerator<Wait> WatchWay(IceBagPiece bag)
    {
        while (bag.IsWaiting && bag.Candy.Piece == bag)
        {
            yield return Wait.Seconds(WatchSeconds);
            if (Board.IsIdle && !PlayState.isGamePaused && CanMove(bag))
            {
                InputController.instance.DisableInput();
                Board.Start(Board.afterMove(countMove: false, affected: false));
            }
        }
    }

    /// <summary>The bag changes places with the candy on the next cell of its way.</summary>
    private IEnumerator<Wait> Sink(IceBagPiece bag, BlockManager from, BlockManager to)
    {
        Board.PlayClip(IceBagSounds.iceBagDown);
        if (to == from.TeleportExit)
        {
            yield return Board.Start(Board.TradeThroughTeleport(from, to));
        }
        else
        {
            Board.Trade(from, to, SinkSeconds);
            bag.Animate("sink");
            yield return Wait.Seconds(SinkSeconds);
        }
        Board.Work.LookAgain(from);
        Board.Work.LookAgain(to);
        bag.processIceBagCounts();
        _hasSunk = true;
        Board.PlayClip(IceBagSounds.iceBagCountUpdate);
        Board.SpawnEffect("objective collect1", to._Block.Position with { Z = -1 });
    }

    /// <summary>The machine swallows the bag and packs it; the parcel flies to the order.</summary>
    private IEnumerator<Wait> Pack(IceBagPiece bag, BlockManager cell)
    {
        int color = bag.Candy.Color;
        bag.IsLeaving = true;
        Board.AddScore(CollectScore);
        yield return Wait.Seconds(EnterSeconds);

        bag.Animate("leave");
        Board.PlayClip(IceBagSounds.iceBagProcess);
        if (_machines[cell] is { } machine)
        {
            machine.Find<Sprite>("parcel")!.PictureName = GiftOf(color);
            machine.Animate("machineAnim");
        }
        yield return Wait.Seconds(PackSeconds);

        Board.PlayClip(IceBagSounds.iceBagProcessDone);
        Board.PlayClip(IceBagSounds.iceBagCollect);
        Board.AddScore(CollectScore);
        Board.Counters.Count(Order);
        if (Level.Objectives.Asks(Order))
            _parcelFlight = Board.Flights.ToGoal(Board.Flights.Copy(GiftOf(color), cell._Block.Position), Order);
        Board.Pending.RunWhenStill(Vacate(bag));
    }

    /// <summary>Takes a packed bag off its cell. The cell keeps its jelly; a wire goes with the bag, since it could not be broken without a candy.</summary>
    private IEnumerator<Wait> Vacate(IceBagPiece bag)
    {
        if (bag.Cell is not { } cell)
            yield break;
        if (cell._BlockType.IsWired)
            Board.TakeLayer(cell);
        Board.Remove(cell, bag.Candy);
        yield return Board.Start(Board.Settle());
        AskForTurn();
    }

    private static string GiftOf(int color) => $"collectors/Candy_{color}_DiamondGift";
}
