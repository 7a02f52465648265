namespace Tundrelle.Game.Board.Elements.Conveyor;

/// <summary>
/// One shift of some rows, or of some columns: the foremost plain candy of each drops off, the candies behind it close up,
/// and new ones fill what is left. Objects stay where they are; the candies pass over them.
/// </summary>
internal sealed class ConveyorShift(GamePlay board, List<Belt> belts)
{
    private const string ShiftSound = "conveyorShift";
    private const float StartSeconds = 0.1f;
    private const float StepSeconds = 0.3f;

    public IEnumerator<Wait> Run()
    {
        belts.ForEach(static belt => belt.View?.BeginShift());
        yield return Wait.Seconds(StartSeconds);
        board.PlayClip(ShiftSound);
        belts.ForEach(Drop);
        yield return Wait.Seconds(StepSeconds);
        var EmptyBlockList = belts.ConvertAll(CloseGaps);
        yield return Wait.Seconds(StepSeconds);
        foreach (var (belt, empty) in belts.Zip(EmptyBlockList))
            NewCandy(belt, empty);
        yield return board.Start(board.Settle());
        belts.ForEach(static belt => belt.View?.EndShift());
    }

    private void Drop(Belt belt)
    {
        foreach (var cell in belt.Cells)
            board.Work.affectedBlockTemp.AddOnce(cell);
        belt.View?.Blow();
        if (Array.Find(belt.Cells, static cell => cell.HasFreePlainCandy) is not { _Candy: { } candy } front)
            return;
        front.Empty();
        board.Motion.Go(candy, new Ejection(PlaceOf(front), belt.Heading));
        board.Start(board.RecycleThisCandy(candy, doAnim: false));
    }

    /// <summary>Closes the gaps of a belt.</summary>
    /// <returns>The cells that stay empty.</returns>
    private Queue<BlockManager> CloseGaps(Belt belt)
    {
        belt.View?.Roll();
        var empty = new Queue<BlockManager>();
        foreach (var cell in belt.Cells)
        {
            board.Work.MarkColumn(cell._ColumnID);
            if (!cell._BlockType.IsPlayable || board.IsCovered(cell) || board.Elements.Find<Bird.BirdElement>()?.Holds(cell) == true)
                continue;
            if (cell._Candy is { Kind: <= CandyKind.Special } candy && empty.TryDequeue(out var target))
            {
                board.MoveCandyToPosition(cell, target, GamePlay.BlockMoveTime);
                board.Motion.Go(candy, new Ride(PlaceOf(cell), PlaceOf(target), isNew: false));
            }
            if (cell._Candy is null)
                empty.Enqueue(cell);
        }
        return empty;
    }

    private void NewCandy(Belt belt, Queue<BlockManager> empty)
    {
        foreach (var cell in empty)
        {
            board.Work.MarkCell(cell);
            if (cell._Candy is not null)
                continue;
            var candy = board.GetNewCandy();
            candy.Object.LocalPosition = cell._Block.LocalPosition with { Z = 0 };
            board.AddCandyToPosition(candy, cell, GamePlay.BlockMoveTime);
            board.Motion.Go(candy, new Ride(PlaceOf(cell) - belt.Heading * GamePlay.ObjectBaseScale / 2, PlaceOf(cell), isNew: true));
        }
    }

    private static Vector2 PlaceOf(BlockManager cell) => cell._Block.LocalPosition.AsVector2();
}
