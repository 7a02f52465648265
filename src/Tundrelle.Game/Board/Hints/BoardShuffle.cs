using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.Hints;

/// <summary>
/// Shuffles a board without moves: its plain candies fly together, three of one colour are placed one swap away from a
/// line, and the others go where they make no line. The level is lost when that is impossible.
/// </summary>
internal sealed class BoardShuffle(GamePlay board)
{
    private const float Speed = 7;

    /// <summary>The steps in which the candies fly together; one each if there are more candies.</summary>
    private const int GatheringSteps = 78;

    private const float NoticeShrinkSeconds = 0.3f;
    private const int MoveSize = 3;

    private readonly List<BlockManager> _cells = [];
    private readonly List<Candy> _candies = [];

    public IEnumerator<Wait> Run()
    {
        if (board.Work.shuffling)
            yield break;
        board.Work.shuffling = true;
        try
        {
            MatchIndicator.instance?.StopHint();
            // Not PlayersTurn: a shuffle that waits is itself a hindrance.
            yield return Wait.Until(() => InputController.canInput && !PlayState.isGamePaused && !board.Work.isAutoMatchOn && InputController.allowTouch);
            if (board.Outcome.gameComplete)
                yield break;
            yield return board.Start(DealAnew());
        }
        finally
        {
            board.Work.shuffling = false;
        }
        // Matches on the shuffled board may have started the end of a move or the closing sequence.
        if (!board.Outcome.askedOnce && !board.IsEndingMove)
            InputController.instance.EnableInput();
        // They may also have left no move. The search comes last, so that it can start the next shuffle at once.
        MatchIndicator.instance?.StartHint();
    }

    private IEnumerator<Wait> DealAnew()
    {
        using var moving = board.Pending.Moving();
        board.Work.Shuffles++;
        InputController.instance.DisableInput();
        var notice = board.ShowWord("Prefabs/GamePlay/noPossibleMove", "delicious");
        yield return Wait.Seconds(0.5f);
        board.PlayClip(GamePlaySounds.objectiveInst);
        Collect();
        if (Deal() is { } dealt)
        {
            yield return board.Start(Show(dealt));
            notice?.ScaleTo(0, NoticeShrinkSeconds).Ease(Ease.InSine);
            yield return Wait.Seconds(NoticeShrinkSeconds + GamePlay.BlockMoveTime);
            yield return board.Start(board.CheckMatchingAutoUpdatedBlocks(finishMove: true));
        }
        else
        {
            board.Outcome.LoseForGood("txt_nomatch");
        }
        notice?.Destroy();
        // What the matches have set off among the elements may still be under way.
        if (board.Elements.Any)
            board.Start(board.afterMove(countMove: false, affected: false));
    }

    private void Collect()
    {
        foreach (var cell in board.Cells)
        {
            if (!cell._BlockType.IsPlayable || cell._Candy is not { Kind: CandyKind.Plain or CandyKind.Ghost } candy)
                continue;
            _cells.Add(cell);
            _candies.Add(candy);
        }
    }

    /// <summary>Assigns each candy its new cell, the three of the guaranteed move first. Null when no move can be arranged.</summary>
    private List<(Candy Candy, BlockManager Cell)>? Deal()
    {
        if (ThreeAlike() is not { } three)
            return null;
        var chance = board.World.Rules;
        chance.Shuffle(_cells);
        if (MoveCells() is not { } places)
            return null;
        _candies.RemoveAll(three.Contains);
        _cells.RemoveAll(places.Contains);
        chance.Shuffle(_candies);
        chance.Shuffle(_cells);
        foreach (var cell in places.Concat(_cells))
            cell._Candy = null;
        var dealt = three.Zip(places).ToList();
        foreach (var (candy, cell) in dealt)
            cell._Candy = candy;
        foreach (var cell in _cells)
        {
            int at = Math.Max(0, _candies.FindIndex(candy => !MakesLine(cell, candy)));
            cell._Candy = _candies[at];
            dealt.Add((_candies[at], cell));
            _candies.RemoveAt(at);
        }
        return dealt;
    }

    /// <summary>Three candies of the first colour that has them, else three ghosts.</summary>
    private Candy[]? ThreeAlike()
    {
        for (int color = 1; color <= Candy.Colors; color++)
        {
            Candy[] alike = [.. _candies.Where(candy => candy.IsPlain && candy.Color == color).Take(MoveSize)];
            if (alike.Length == MoveSize)
                return alike;
        }
        Candy[] ghosts = [.. _candies.Where(static candy => candy.Kind == CandyKind.Ghost).Take(MoveSize)];
        return ghosts.Length == MoveSize ? ghosts : null;
    }

    /// <summary>A cell and two partners that line up as soon as the cell's candy moves one step.</summary>
    private BlockManager[]? MoveCells()
    {
        var taking = _cells.ToHashSet();
        foreach (var cell in _cells)
        {
            foreach (var pattern in MovePatterns.Lines)
            {
                if (At(cell, pattern.First) is { } first && At(cell, pattern.Second) is { } second
                    && At(cell, pattern.Target) is { } target && !board.StickInbetween(cell, target))
                {
                    return [cell, first, second];
                }
            }
        }
        return null;

        BlockManager? At(BlockManager from, Step step)
            => board.CellAt(from._RowID + step.Row, from._ColumnID + step.Column) is { } cell && taking.Contains(cell) ? cell : null;
    }

    private bool MakesLine(BlockManager cell, Candy candy)
    {
        return Same(-1, 0) && (Same(-2, 0) || Same(1, 0)) || Same(1, 0) && Same(2, 0)
            || Same(0, -1) && (Same(0, -2) || Same(0, 1)) || Same(0, 1) && Same(0, 2);

        bool Same(int row, int column)
            => board.CellAt(cell._RowID + row, cell._ColumnID + column) is { _BlockType.CanMatch: true, _Candy: { } other }
                && other.Matches(candy);
    }

    /// <summary>Animates the shuffle: the candies gather one after another, pause, and move to their new cells.</summary>
    private IEnumerator<Wait> Show(List<(Candy Candy, BlockManager Cell)> dealt)
    {
        var first = board._BlockList[0][0]._Block.LocalPosition;
        var last = board._BlockList[^1][^1]._Block.LocalPosition;
        var centre = (first + last) / 2 + new Vector3(0, 1.2f, 0);
        foreach (var (candy, _) in dealt)
        {
            candy.Object.MoveLocalTo(centre).Ease(Ease.Linear).BySpeed(Speed);
            board.Motion.Gather(candy, centre.AsVector2());
            yield return Wait.NextFrame;
        }
        for (int i = dealt.Count; i < GatheringSteps; i++)
            yield return Wait.NextFrame;
        board.PlayClip(GamePlaySounds.ShuffleClip);
        for (int i = 0; i < dealt.Count; i++)
        {
            var (candy, cell) = dealt[i];
            candy.Object.StopTweens();
            board.MoveObjectToPosition(candy, cell, GamePlay.BlockMoveTime);
            board.Work.affectedBlockTemp.AddOnce(cell);
            if (i < MoveSize || (i - MoveSize) % 5 == 0)
                yield return Wait.NextFrame;
        }
    }
}
