using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.Elements.IceBag;

/// <summary>How full bags sink and leave.</summary>
public sealed partial class IceBagElement
{
    private const int CollectScore = 1000;
    private const float WatchSeconds = 0.1f;
    private const float SinkSeconds = 0.2f;
    private const float TeleportSeconds = 0.5f;
    private const float EnterSeconds = 0.2f;
    private const float PackSeconds = 2;

    /// <summary>The cells with a machine under them, and its view.</summary>
    private readonly Dictionary<BlockManager, SceneObject?> _machines = [];

    private readonly List<int> _exitColumns = [];

    private bool GoesOn => !Board.Outcome.gameComplete && !Board.Outcome.gameOver;

    /// <summary>The lowest cell of each exit column gets a machine, unless a teleport leads on from it.</summary>
    internal void PlaceExits()
    {
        foreach (int column in Level.Diamonds.Exits.Distinct())
        {
            if (Board._BlockList.Select(row => row[column]).LastOrDefault(static cell => cell._BlockType >= 3) is not { } cell)
                continue;
            _exitColumns.Add(column);
            if (cell.TeleportExit is null)
                _machines[cell] = World.IsHeadless ? null : World.Spawn("Prefabs/GamePlay/Fish_Trempoline2", cell._Block);
        }
    }

    /// <summary>Before the input gate opens: the full bags sink one after another, and the board settles after each.</summary>
    internal IEnumerator<Wait> CheckForReplacingIceBag()
    {
        while (GoesOn && Board.All<IceBagPiece>().Find(CanMove) is { Cell: { } cell } bag)
        {
            if (_machines.ContainsKey(cell))
            {
                Board.Pending.Run(myDiamondCollect(bag, cell));
                continue;
            }
            yield return Board.Start(ReplaceDiamondCandys(bag, cell, IceBagWay.Next(Board, cell)!));
            yield return Board.Start(Board.Settle());
        }
    }

    /// <summary>A conveyor may have carried a waiting bag to a machine.</summary>
    private bool CanMove(IceBagPiece bag)
        => bag is { IsWaiting: true, Cell: { } cell } && (_machines.ContainsKey(cell) || IceBagWay.Next(Board, cell) is not null);

    /// <summary>An end of move that is already running may be past the bags' turn: it makes another round.</summary>
    private void AskForTurn()
    {
        if (Board.IsEndingMove)
            Board.Start(Board.afterMove(countMove: false, affected: false));
    }

    /// <summary>Lets a bag sink whose way opens outside a move, as after a pause or a rescue. The waiting is no pending work.</summary>
    private IEnumerator<Wait> checkReplaceDiamondCandy(IceBagPiece bag)
    {
        while (bag.IsWaiting && bag.Candy.Piece == bag)
        {
            yield return Wait.Seconds(WatchSeconds);
            if (InputController.canInput && !PlayState.isGamePaused && !Board.IsEndingMove && !Board.Pending.IsBusy && GoesOn && CanMove(bag))
            {
                InputController.instance.DisableInput();
                Board.Start(Board.afterMove(countMove: false, affected: false));
            }
        }
    }

    /// <summary>The bag changes places with the candy on the next cell of its way.</summary>
    private IEnumerator<Wait> ReplaceDiamondCandys(IceBagPiece bag, BlockManager from, BlockManager to)
    {
        var other = to._Candy!;
        bool isTeleported = to == from.TeleportExit;
        Board.PlayClip(IceBagSounds.iceBagDown);
        if (isTeleported)
            yield return Board.Start(IceBagFromTeleport(bag.Candy, other));
        (from._Candy, to._Candy) = (other, bag.Candy);
        Board.SetObjectInBlock(bag.Candy, to, SinkSeconds);
        Board.SetObjectInBlock(other, from, SinkSeconds);
        Board.Work.LookAgain(from);
        Board.Work.LookAgain(to);
        bag.Play("sink");
        yield return Wait.Seconds(SinkSeconds);

        bag.processIceBagCounts();
        Board.PlayClip(IceBagSounds.iceBagCountUpdate);
        Board.SpawnEffect("objective collect1", to._Block.Position with { Z = -1 });
    }

    /// <summary>Both shrink into their ends of the teleport and grow out of the other.</summary>
    private static IEnumerator<Wait> IceBagFromTeleport(Candy bag, Candy other)
    {
        var (upper, lower) = (bag.Object, other.Object);
        var (entry, exit) = (upper.LocalPosition, lower.LocalPosition);
        var halfCell = Vector3.UnitY * GamePlay.ObjectBaseScale / 2;
        Pass(upper, entry - halfCell, 0.01f, Ease.InBack);
        Pass(lower, exit + halfCell, 0.01f, Ease.InBack);
        yield return Wait.Seconds(TeleportSeconds);

        upper.StopTweens();
        lower.StopTweens();
        (upper.LocalPosition, lower.LocalPosition) = (exit + halfCell, entry - halfCell);
        Pass(upper, exit, 1, Ease.OutBack);
        Pass(lower, entry, 1, Ease.OutBack);
        yield return Wait.Seconds(TeleportSeconds);

        static void Pass(SceneObject thing, Vector3 place, float scale, Ease ease)
        {
            thing.MoveLocalTo(place, TeleportSeconds).Ease(ease);
            thing.ScaleTo(scale, TeleportSeconds).Ease(ease).Only(Axes.XY);
        }
    }

    /// <summary>The machine swallows the bag and packs it; the parcel flies to the order.</summary>
    private IEnumerator<Wait> myDiamondCollect(IceBagPiece bag, BlockManager cell)
    {
        int color = bag.Candy.Color;
        bag.IsLeaving = true;
        Board.AddScore(CollectScore);
        yield return Wait.Seconds(EnterSeconds);

        bag.Play("leave");
        Board.PlayClip(IceBagSounds.iceBagProcess);
        if (_machines[cell] is { } machine)
        {
            machine.Find<Sprite>("parcel")!.PictureName = GiftOf(color);
            machine.Get<StateMachine>()!.SetTrigger("machineAnim");
        }
        yield return Wait.Seconds(PackSeconds);

        Board.PlayClip(IceBagSounds.iceBagProcessDone);
        Board.PlayClip(IceBagSounds.iceBagCollect);
        Board.AddScore(CollectScore);
        Board.Counters.Count(Order);
        if (Level.Objectives.Asks(LevelGoal.Order(Order)))
            Board.Flights.ToGoal(Board.Flights.Copy(GiftOf(color), cell._Block.Position), LevelGoal.Order(Order));
        Board.Pending.RunWhenStill(Vacate(bag));
    }

    /// <summary>The cell keeps its jelly. A wire goes with the bag, since it could not be broken without a candy.</summary>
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
