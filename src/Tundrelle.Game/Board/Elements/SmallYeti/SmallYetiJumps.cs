using Tundrelle.Game.Board.Elements.Snow;
using Tundrelle.Game.Board.Lessons;

namespace Tundrelle.Game.Board.Elements.SmallYeti;

/// <summary>The small yetis' turn: each counts the move, and those that are due jump onto a plain candy and lay snow around it.</summary>
internal sealed class SmallYetiJumps(GamePlay board)
{
    private const int JumpScore = 100;
    private const float FlightSeconds = 0.8f;

    private static readonly float[] s_arcHeights = [1, 1.5f, 2];

    public IEnumerator<Wait> MoveSmallYeti()
    {
        var forced = board.Forced.SmallYetiLandings;
        List<SmallYetiPiece> due = [];
        foreach (var cell in board.Cells)
        {
            if (cell._Candy?.Piece is SmallYetiPiece yeti && yeti.CountMove(isForced: forced.Count > 0))
                due.Add(yeti);
        }
        List<BlockManager> landings = [.. board.Cells.Where(IsLanding)];
        if (forced.Count > 0)
            landings.RemoveAll(cell => !forced.Contains(new(cell._RowID, cell._ColumnID)));
        if (due.Count == 0 || landings.Count < due.Count)
            yield break;
        board.World.Rules.Shuffle(due);
        board.World.Rules.Shuffle(landings);
        yield return board.Start(Jump(due, landings));
        yield return board.Start(board.Settle());
        board.Lesson?.Notice(LessonCue.SmallYetisMoved);
    }

    private IEnumerator<Wait> Jump(List<SmallYetiPiece> due, List<BlockManager> landings)
    {
        using var hold = board.Work.HoldTimer();
        foreach (var yeti in due)
        {
            // Snow from earlier jumps may have covered every landing place: then he stays.
            if (landings.Find(IsLanding) is not { } landing)
                break;
            yeti.Figure?.Play("Jump_For_Move");
            yield return Wait.Seconds(0.6f);
            yield return board.Start(SwipeYeti(yeti, landing));
            yield return Wait.Seconds(0.1f);
            yeti.Figure?.Play("See_Right_Left");
        }
        yield return Wait.Seconds(1);
    }

    private static bool IsLanding(BlockManager cell) => cell._BlockType == CellCode.Plain && cell._Candy is { IsPlain: true };

    private static IEnumerable<BlockManager> Around(BlockManager cell) => new[]
    {
        cell._UpAdjacentBlock, cell._RightAdjacentBlock, cell._DownAdjacentBlock, cell._LeftAdjacentBlock,
        cell._LeftUpperAdjacentBlock, cell._RightUpperAdjacentBlock, cell._LeftDownAdjacentBlock, cell._RightDownAdjacentBlock,
    }.OfType<BlockManager>();

    private IEnumerator<Wait> SwipeYeti(SmallYetiPiece yeti, BlockManager endBlock)
    {
        if (yeti.Cell is not { } startBlock || !IsLanding(endBlock) || board.Outcome.gameComplete)
            yield break;
        TakeOff(yeti, startBlock, endBlock);
        yield return Wait.Seconds(FlightSeconds);
        yeti.Figure?.Play("Jump_For_Move_1");
        yield return Wait.Seconds(0.2f);

        var place = endBlock._Block.Position with { Z = -9 };
        board.SpawnEffect("small_yeti_jump-light", place);
        yeti.Figure?.Play("Jump_For_Power");
        yeti.Figure?.ShowInFlight(false);
        board.AddScore(JumpScore);
        yield return Wait.Seconds(0.5f);
        board.SpawnEffect("small_yeti_jump", place);
        yield return Wait.Seconds(0.2f);
        board.PlayClip("smallYetiJumpSound");
        yield return Wait.Seconds(0.25f);

        board.SpawnEffect("small_yeti_obstacle_generate", place);
        board.Elements.Get<SnowElement>().FreezeRing(endBlock, Around(endBlock).Where(static cell => cell._Candy?.Piece is not SmallYetiPiece));
        board.PlayClip("smallYetiObstacleSound");
    }

    /// <summary>The cells change at once; the candy that stood there is lost without counting.</summary>
    private void TakeOff(SmallYetiPiece yeti, BlockManager startBlock, BlockManager endBlock)
    {
        board.Effects.Crumbs(endBlock._Candy!);
        board.Remove(endBlock, endBlock._Candy!, shrinks: true);
        startBlock.Empty();
        (endBlock._Candy, endBlock._BlockType) = (yeti.Candy, endBlock._BlockType.Filled);
        board.Work.LookAgain(endBlock);
        board.Work.LookAgain(startBlock);

        var (from, to) = (startBlock._Block.LocalPosition, endBlock._Block.LocalPosition);
        var top = (from + to) / 2 + Vector3.UnitY * board.World.Looks.Pick(s_arcHeights);
        yeti.Candy.Object.MoveLocalAlong(FlightSeconds, top, to).Ease(Ease.Linear);
        yeti.Figure?.Raise();
        yeti.Figure?.ShowInFlight(true);
        board.PlayClip("smallYetiMovingSound");
    }
}
